import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { ui } from '../../core/ui';
import { ItemRenderer, type ItemTap, Rows, UIEvent } from '../../engine';
import { wideBackdrop } from '../../ui/backdrop';
import { by } from '../../ui/row';
import { tabGround } from '../../ui/tabs';
import { withSkin } from '../../ui/withSkin';
import { BattleConfig } from '../BattleConfig';
import { BattleEvent } from '../BattleEvent';
import type { BattleModel } from '../BattleModel';
import { BattleProxy } from '../BattleProxy';
import { BattleUtil } from '../BattleUtil';
import { lineUpText, SaveArrayType } from '../lineUp';
import { ownGenerals } from './generals';
import { OwnSideView } from './OwnSideView';

/** A kind of line-up that the server saves. */
export interface LineUpKind {
  defendid: number;
  sort: number;
  text: number;
  /** The system that unlocks this kind, or -1 if it is always open. */
  system: number;
}

/** The kind of line-up to edit first, and the callback for the way back. */
export interface LineUpOptions {
  type?: number;
  backFuc?: () => unknown;
  obj?: unknown;
}

export const lineUpKinds = (): LineUpKind[] =>
  (Object.values(BattleConfig.fight_defend) as LineUpKind[]).sort(by(({ sort }) => sort));

/** Whether the player may edit this kind. With `showReason`, a toast gives the reason if not. */
export const isKindOpen = ({ system }: LineUpKind, showReason = true): boolean =>
  system < 0 || (system > 0 && GameUtils.systemCanOpen(system, showReason));

const battle = (): BattleModel => App.UserData.battle;

interface KindTab {
  data: LineUpKind;
  select: boolean;
}

export class SelectLayoutTypeItemRenderer extends withSkin(ItemRenderer<KindTab>, 'SelectLayoutTypeItemRendererSkin') {
  protected override dataChanged(): void {
    const { data, select } = this.data!;
    this.imgShow.source = tabGround(select);
    this.labelShow.strokeColor = select ? 0x875d33 : 0x515151;
    this.labelShow.textFlow = App.tr2(data.text);
    this.imgLock.visible = !isKindOpen(data, false);
  }
}

/** Edits the saved line-ups: the one that other players see, and those for defence. */
export class GeneralsLayoutView extends OwnSideView {
  #kind = 0;
  #options: LineUpOptions = {};

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.saveBattle.label = App.tr(1405);
    this.listBtn.renderer = SelectLayoutTypeItemRenderer;
  }

  override getCurrentState(): string {
    return 'n1';
  }

  override open(options: LineUpOptions = {}): void {
    super.open();
    this.#options = options;
    wideBackdrop(this.scope, this, BattleUtil.getPcBattleMap(this.bg.source), this.bg);
    // Without units: these line-ups have no enemy.
    this.showEnemy();
    this.createBoard(ownGenerals(), { pick: place => this.pick(place) });
    // The reply only shows a toast. The board keeps what the player has changed since the request.
    this.scope.on(BattleEvent.BATTLE_FIGHT_SAVE_ARRAY, () => ui.toast(App.tr(1426)));
    this.scope.listen(this.listBtn, UIEvent.ITEM_TAP, ({ data }) => this.#choose((data as ItemTap<KindTab>).item.data));
    this.#edit(options.type ?? SaveArrayType.SHOW);
  }

  #choose(kind: LineUpKind): void {
    if (kind.defendid !== this.#kind && isKindOpen(kind)) this.#edit(kind.defendid);
  }

  #edit(kind: number): void {
    this.#kind = kind;
    this.listBtn.rows = new Rows(lineUpKinds().map(data => ({ data, select: data.defendid === kind })));
    this.edit(battle().setRecord(kind));
  }

  saveBattleEvent(): void {
    if (this.hasMembers()) void BattleProxy.inst().fightSaveArrayReq(this.#kind, lineUpText(this.board.lineUp));
  }

  back(): void {
    this.#options.backFuc?.call(this.#options.obj);
    this.closeSelf();
  }
}
