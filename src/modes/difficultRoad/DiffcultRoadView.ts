import { RankType } from '../../common/boards/RankType';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import type { WideLayout } from '../../core/views/BaseUiView';
import { EXPEDITION_HALL } from '../../core/views/screens';
import { type Group, type Label, TouchEvent } from '../../engine';
import { Board, DialogView, escapeText, ItemConfig, withSkin } from '../../ui';
import { canClaim, freeTries, greatTask, nextTask, PAGE, pageOf, road, stageRow, tries } from './mode';
import type { DiffcultCheckpointItemRenderer } from './stations';

const [TASKS, BOARD] = [42_000, 41_703];
/** Swipes of at least this distance turn the page. */
const SWIPE = 150;
const FULL_EFFECT = 'sdn_mc_jdtman';
const CLAIMABLE_EFFECT = 'sdn_mc_txfm';

/** The road: five stages at a time, the tries left, the next reward, and the leaders. */
export class DiffcultRoadView extends withSkin(DialogView, 'DiffcultRoadViewSkin', 'release_road') {
  override readonly wide: WideLayout = { behind: 'ornament' };
  protected override readonly dialog = { back: EXPEDITION_HALL, help: { part: 'btnTip', title: 4212, text: 4213 } };
  /** Next stage to fight when the view was last drawn. */
  #nextStage = 0;
  /** First stage of the page to which the player has turned. */
  #page = 0;

  override open(): void {
    super.open();
    this.labelMin.text = App.tr(4229);
    this.LabelMax.text = App.tr(4230);
    this.rankBtn.label = App.tr(4205);
    this.scope.tap(this.addBtn, () => tries.buy());
    this.scope.tap(this.gpClickBtn, () => App.ViewMgr.open(TASKS));
    this.scope.tap(this.rankBtn, () => App.ViewMgr.open(BOARD));
    this.scope.tap(this.btnLeft, () => this.leftEvent());
    this.scope.tap(this.btnRight, () => this.rightEvent());
    this.#listenToSwipes();
    this.#showLeaders();
    this.#nextStage = this.#page = 0;
    road.follow(this.scope, () => this.#draw());
    this.scope.load(() => this.#loadPage(this.#page || pageOf(road.data.id)));
  }

  #loadPage(first: number): void {
    this.#page = first;
    void road.proxy.look(first);
  }

  #draw(): void {
    // Next stage to fight, and the stages of the current page.
    const { id, ms } = road.data;
    // The player has moved on, so the page follows.
    if (this.#nextStage && this.#nextStage !== id) this.#loadPage(pageOf(id));
    this.#nextStage = id;
    for (const [index, cell] of (this.checkPointGroup.children as DiffcultCheckpointItemRenderer[]).entries()) {
      cell.visible = index < ms.length;
      if (ms[index]) cell.data = { ...ms[index] };
    }
    this.tipsLabel.text = App.tr(4200, tries.left, freeTries());
    this.#showArrows();
    this.#showTask();
  }

  // ---- pages -------------------------------------------------------------------------------------------------------

  get #first(): number {
    return road.data.ms[0]?.id ?? 1;
  }

  get #last(): number {
    return road.data.ms.at(-1)?.id ?? PAGE;
  }

  #showArrows(): void {
    this.btnLeft.visible = this.labelMin.visible = this.#first > PAGE;
    this.btnRight.visible = this.LabelMax.visible = Boolean(stageRow(this.#last + 1)) && this.#first <= road.data.id;
  }

  leftEvent(): void {
    if (stageRow(this.#first - PAGE)) this.#loadPage(this.#first - PAGE);
  }

  /** Turns to the next page, but not further than one page ahead of the player. */
  rightEvent(): void {
    if (stageRow(this.#last + 1) && this.#last - road.data.id < PAGE) this.#loadPage(this.#last + 1);
  }

  #listenToSwipes(): void {
    let from = 0;
    this.scope.listen(this.checkPointGroup, TouchEvent.BEGIN, ({ stageX }: TouchEvent) => {
      from = stageX;
    });
    this.scope.listen(this.checkPointGroup, TouchEvent.END, ({ stageX }: TouchEvent) => {
      if (stageX - from > SWIPE) this.leftEvent();
      else if (from - stageX > SWIPE) this.rightEvent();
    });
  }

  // ---- tasks and leaders ------------------------------------------------------------------------------------------

  #showTask(): void {
    const passed = road.data.id - 1;
    const task = nextTask();
    const target = task?.target ?? 0;
    this.imgRed.visible = canClaim(task);
    Object.assign(this.pro, { maximum: target, value: Math.min(passed, target) });
    this.proText.text = `${Math.min(passed, target)}/${target}`;
    this.#toggleEffect(this.proEffGp, FULL_EFFECT, passed >= target, 65, 10);
    const great = greatTask();
    this.awardBtn.excluded = !great;
    this.#toggleEffect(this.effGp, CLAIMABLE_EFFECT, great !== undefined && passed >= great.target, 42, 45);
    if (!great) return;
    const [first] = pairs(great.reward);
    // `important` is the label of a great reward, as a picture.
    this.imgTips.source = great.important;
    this.imgShow.source = first ? ItemConfig.getItemIcon(first.k) : '';
    this.labNum.visible = (first?.v ?? 0) > 1;
    this.labNum.text = `X${first?.v}`;
    const missing = great.target - passed;
    this.countLabel.text = missing > 0 ? App.tr(4232, missing) : App.tr(4225);
  }

  #toggleEffect(group: Group, name: string, on: boolean, x: number, y: number): void {
    if (on) this.scope.clip(group, name, { x, y });
    else App.MCUtils.removeEffect(group, name);
  }

  #showLeaders(): void {
    const board = new Board({ type: RankType.Diffcultroad });
    const rows = this.rankGroup.children as Group[];
    const draw = () => {
      for (const [index, row] of rows.entries()) {
        const [name, stages] = row.children as [Label, Label];
        const place = board.places[index];
        name.textFlow = place ? App.tr2(4201, place.r, escapeText(place.n)) : [];
        // `c` is the number of cleared stages.
        stages.textFlow = place ? App.tr2(4224, place['c']) : [];
      }
    };
    draw();
    this.scope.load(() => this.scope.wait(board.more(), draw));
  }
}
