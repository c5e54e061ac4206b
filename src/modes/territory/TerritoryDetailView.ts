import { App } from '../../core/App';
import { DialogView, StringUtils, showItems, UIUtils, withSkin } from '../../ui';
import { showLineUp } from '../shared/foes';
import { StageState } from '../shared/stages';
import { checkpointsOf, showRoad, stageStateOf, territory, tries, triesOrTokens } from './mode';
import type { Post } from './TerritoryLevelView';

/** Type of the checkpoints' line-ups in requests for the details of a general (`LookRequest`). */
const GARRISON_LINE_UPS = 0;

/** A checkpoint: its defenders, its rewards, and the buttons to fight or sweep it. */
export class TerritoryDetailView extends withSkin(DialogView, 'TerritoryDetailViewSkin') {
  override open(post: Post): void {
    super.open();
    const { place, vo: garrison } = post;
    const [land, storey, checkpoint] = place;
    const row = checkpointsOf(land, storey).find(each => each.checkpoint === checkpoint);
    this.frame!.title = App.tr(21225, storey, checkpoint);
    this.title0.text = App.tr(21206);
    this.title1.text = App.tr(21207);
    this.title2.text = App.tr(21208);
    this.firstAward.text = App.tr(21209);
    this.repetitionAward.text = App.tr(21210);
    this.bit.text = StringUtils.getResourcesStr(garrison.sc);
    this.des.textFlow = App.tr3(row?.explain ?? '');
    showLineUp(this.scope, this.heroList, garrison.hs, { type: GARRISON_LINE_UPS, key: row?.npc ?? 0 });
    showItems(this.scope, this.firstList, row?.reward ?? '', { scale: 0.8 });
    showItems(this.scope, this.repetitonList, row?.show ?? '', { scale: 0.8 });
    this.sweepBtn.label = App.tr(21222);
    this.battleBtn.label = App.tr(21223);
    territory.follow(this.scope, () => {
      this.tipNum.textFlow = App.tr2(21200, tries.left);
      UIUtils.setGrayFilter(this.sweepBtn, stageStateOf(place) !== StageState.CLEARED);
    });
    this.scope.tap(this.battleBtn, () => this.#fight(post));
    this.scope.tap(this.sweepBtn, () => {
      if (stageStateOf(place) === StageState.CLEARED)
        triesOrTokens.use(() => void territory.proxy.sweep(land, storey, checkpoint));
    });
  }

  #fight({ place, vo: { hs: layout, sc: score, n: name } }: Post): void {
    const start = (hids: string) => void territory.proxy.challenge(...place, hids);
    const options = { lineUpOptions: { param: place }, back: () => showRoad(place) };
    triesOrTokens.useForFight(send => territory.fight({ layout, score, name }, send, options), start);
  }
}
