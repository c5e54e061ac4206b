import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import type { Scope } from '../../core/scope';
import { SHARED_GENERAL } from '../../core/views/screens';
import { type Group, Image } from '../../engine';
import { DialogView, ItemConfig, listIn, Row, withSkin } from '../../ui';
import { replayBout, seatOf } from './mode';
import type { DuelReport, General } from './types';

const GRID = { requestedColumnCount: 3, horizontalGap: 4, verticalGap: 4 };

interface Member extends General {
  /** Seat of the player who owns the general. */
  pos: number;
}

/** A general of one side. A tap opens the details that the general's owner has shared. */
export class ContestHeroItemRenderer extends withSkin(Row<Member>, 'ContestHeroItemSkin') {
  protected draw({ tid, sr: star, lv, pos }: Member): void {
    const itemData = ItemConfig.getItemData(tid);
    this.item.visible = Boolean(itemData);
    if (itemData) this.item.data = { itemData, star, lv, scale: 0.7, isBottom: false, popItemTips: false };
    this.scope.tap(this, () => {
      const shared = seatOf(pos)?.osl?.[tid];
      if (shared) App.ViewMgr.open(SHARED_GENERAL, shared);
    });
  }
}

export const showGenerals = (scope: Scope, group: Group, pos: number, generals?: General[] | null): void =>
  listIn<Member>(scope, group, { row: ContestHeroItemRenderer, grid: GRID, arrows: false }).refreshList(
    (generals ?? []).map(general => ({ ...general, pos })),
  );

/** Shows a badge for each bout, won or lost. */
export function setGroupWinState(group: Group, bouts: boolean[]): void {
  while (group.children.length > bouts.length) group.removeChildAt(0);
  while (group.children.length < bouts.length) group.addChild(new Image());
  bouts.forEach((won, bout) => {
    (group.children[bout] as Image).source = won ? 'txhw_img_sheng_png' : 'txhw_img_bai_png';
  });
}

/** Report of a duel, with a replay of each bout. */
export class ContestReportPopView extends withSkin(DialogView, 'ContestReportPopSkin') {
  protected override readonly dialog = { title: 5144 };

  override open(report: DuelReport): void {
    super.open();
    const { li: leftSeat, ri: rightSeat, lhs: leftGenerals, rhs: rightGenerals, wf: bouts = [] } = report;
    const won = bouts.map(({ k }) => k === leftSeat);
    this.#drawSide(leftSeat, [this.labName1, this.labPower1]);
    this.#drawSide(rightSeat, [this.labName2, this.labPower2]);
    showGenerals(this.scope, this.listPlayer1, leftSeat, leftGenerals);
    showGenerals(this.scope, this.listPlayer2, rightSeat, rightGenerals);
    setGroupWinState(this.gState1, won);
    setGroupWinState(
      this.gState2,
      won.map(left => !left),
    );
    [this.bout0, this.bout1, this.bout2].forEach((button, bout) => {
      button.setAction(App.tr(5172 + bout), Boolean(bouts[bout]), false);
      this.scope.tap(button, () => bouts[bout] && replayBout(report, bouts[bout].v));
    });
  }

  #drawSide(pos: number, [name, power]: [{ text: string }, { text: string }]): void {
    const seat = seatOf(pos);
    name.text = seat?.n ?? App.tr(5149);
    power.text = seat ? App.tr(5112, GameUtils.getNarrowScore(seat.p)) : '';
  }
}
