import { App } from '../../core/App';
import { escapeText, listIn, withSkin } from '../../ui';
import { UnioEvent } from '../UnioEvent';
import { type OwnDuel, UnioBattleReportItemRenderer } from './DuelRow';
import { TabPopup } from './TabPopup';
import type { TurnRecord } from './types';
import type { UnioBattleModel } from './UnioBattleModel';
import { NEXT_TURN_POPUP, PAST_TURNS_POPUP, popupOf } from './UnioBattlePrepareView';

const WON = 'lm_fonts_sl_png';
const LOST = 'lm_fonts_sb_png';
const CHAMPION = 1;
/** How long the result of a turn stays visible before the next turn is announced. */
const PAUSE_MS = 1000;

const war = (): UnioBattleModel => App.UserData.unioBattle;

/** Switches to the popup of the next turn, which switches back by itself if the turn has already begun. */
const showNextTurn = (): void => {
  App.ViewMgr.close(PAST_TURNS_POPUP);
  App.ViewMgr.open(NEXT_TURN_POPUP);
};

/** Returns the text for the result of a turn. */
function resultOf({ n = '', bye, win, rank }: TurnRecord): [text: number, ...values: unknown[]] {
  if (bye) return [rank === CHAMPION ? 7358 : 7341];
  return rank ? [win ? 7337 : 7336, escapeText(n), rank] : [7335, escapeText(n)];
}

/** Shows the past turns of the legion with their duels. */
export class UnioBattleHistroyView extends withSkin(TabPopup, 'UnioBattleHistroyViewSkin') {
  #turn = 0;
  #showsNewestTurn = true;
  /** Id of the newest duel shown. Its animation plays only once. */
  #seenDuel: unknown;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelLookMe.text = App.tr(7325);
    this.labelReport.text = App.tr(7327);
    this.imgSelect.visible = false;
  }

  override open(turn = this.#newestTurn): void {
    super.open();
    const { CROSS_LEGION_FIGHT_PUSH, CROSS_LEGION_NEXTTIME_PUSH, CROSS_LEGION_LOAD_DATA } = UnioEvent;
    this.scope.on(CROSS_LEGION_FIGHT_PUSH, () => this.#show(this.#newestTurn, { hasNewDuel: true }));
    // After a reconnect, the selected turn stays open. The first event comes before the war's record.
    this.scope.on(CROSS_LEGION_LOAD_DATA, () => {
      if (war().unioBattleInfo) this.#show(this.#showsNewestTurn ? this.#newestTurn : this.#turn);
    });
    this.scope.on(CROSS_LEGION_NEXTTIME_PUSH, () =>
      this.scope.after(PAUSE_MS, () => popupOf(war()) === NEXT_TURN_POPUP && showNextTurn()),
    );
    this.scope.tap(this.btnLeft, () => this.#show(Math.max(1, this.#turn - 1)));
    this.scope.tap(this.btnRight, () => (this.#turn < this.#newestTurn ? this.#show(this.#turn + 1) : showNextTurn()));
    this.scope.tap(this.groupSelect, this.#toggleFilter, this);
    this.#show(turn);
  }

  /** Without a turn, the selected one stays open. */
  override openAgain(turn = this.#turn): void {
    if (turn !== this.#turn) this.#show(turn);
  }

  get #newestTurn(): number {
    return Object.keys(war().turns).length || 1;
  }

  #toggleFilter(): void {
    this.imgSelect.visible = !this.imgSelect.visible;
    this.#show(this.#turn);
  }

  /** Shows a turn. With `hasNewDuel`, its newest duel is animated. */
  #show(turn: number, { hasNewDuel = false } = {}): void {
    const record: TurnRecord = war().turns[turn] ?? { t: turn, fr: [] };
    const { turn: currentTurn = 0 } = war().unioBattleInfo ?? {};
    this.#turn = turn;
    this.#showsNewestTurn = turn >= this.#newestTurn;
    this.labelMy.text = App.tr(7333, App.UserData.unio.getLegion()?.n);
    this.labelOther.text = record.n ?? '';
    this.labelTitle.text = App.tr(7312, record.t);
    this.btnLeft.visible = turn > 1;
    this.btnRight.visible = currentTurn > this.#newestTurn || turn < this.#newestTurn;
    this.#showDuels(record, hasNewDuel);
    this.#showResult(record);
  }

  #showDuels({ fr: duels = [] }: TurnRecord, hasNewDuel: boolean): void {
    const [newestDuel] = duels;
    const isUnseen = hasNewDuel && newestDuel?.fid !== this.#seenDuel;
    this.#seenDuel = newestDuel?.fid;
    const onlyOwn = this.imgSelect.visible;
    const rows = duels
      .filter(({ aid }) => !onlyOwn || aid === App.UserData.avatar.id)
      .map(inf => ({ inf, turn: this.#turn, ty: isUnseen && inf === newestDuel }));
    const list = listIn<OwnDuel>(this.scope, this.duels, { row: UnioBattleReportItemRenderer });
    list.refreshList(rows, true);
    list.scrollToTop();
    this.labelReport.visible = rows.length === 0;
  }

  #showResult(record: TurnRecord): void {
    this.groupResult.visible = record.win !== undefined;
    if (!this.groupResult.visible) return;
    this.imgWin.source = record.win ? WON : LOST;
    this.imgFail.source = record.win ? LOST : WON;
    // A bye has no loser.
    this.imgFail.visible = !record.bye;
    this.labelResult.textFlow = App.tr2(...resultOf(record));
  }
}
