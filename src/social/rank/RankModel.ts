import { RankConfig } from '../../common/boards/RankConfig';
import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { type BoardPage, type Place, placed } from '../../ui';

const LEADERBOARDS = 17;

/** Boards as far as they were read, and which of them the player has worshipped. */
export class RankModel extends BaseModel {
  /** Places by board; who shows a board afresh empties its list first. */
  rankMap: Record<number, Place[]> = Object.fromEntries(Object.keys(RankConfig.rank).map(id => [id, []]));
  /** The page that came last, of whatever board. */
  rankInfo?: BoardPage;
  myWorshipInfo: number[] = [];
  /** Boards that can be worshipped now: all of them until the server says which. */
  rs?: number[];
  /** Board and tab that the window shows. */
  localId = 1;
  localLabel?: number;

  take(page: BoardPage, { type, currPage, size }: { type: number; currPage: number; size: number }): void {
    this.rankInfo = page;
    const board = page.tp ?? type;
    this.rankMap[board] = placed(this.rankMap[board] ?? [], page.as ?? [], (currPage - 1) * size + 1);
  }

  getBtnRankRed(id: number): boolean {
    const board = RankConfig.rank[id];
    if (!board?.show || !GameUtils.systemCanOpen(LEADERBOARDS, false)) return false;
    if (App.UserData.avatar.level < (board.teamlv ?? 0)) return false;
    return (this.rs?.includes(Number(id)) ?? true) && !this.myWorshipInfo.includes(Number(id));
  }

  getLabelRed(label: number): boolean {
    return RankConfig.getShowList(label).some(({ id }) => this.getBtnRankRed(id));
  }

  getRanklRed(): boolean {
    return Object.values(RankConfig.rank).some(({ id }) => this.getBtnRankRed(id));
  }
}
