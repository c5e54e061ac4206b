import { App } from '../../core/App';
import { type Tables, withTables } from '../../core/GameData';
import { type BoardRules, by } from '../../ui';

/** A board of the tables. */
export interface RankRow {
  id: number;
  name: string;
  /** The tab that lists it; without one it stands elsewhere. */
  show?: number;
  teamlv?: number;
  /** Places that it has. */
  rankingnum: number;
  /** How a place's value and that of the first are worded. */
  type?: string;
  listtype?: string;
  /** Which keys of the first, of a row and of the player's own entry are shown. */
  newsort?: string;
  shareid?: number;
  /** Minutes. */
  refreshinterval?: number;
  /** Seconds after which a mode's own board is read anew. */
  refreshInterval?: number;
  i18n?: number;
  sort?: string;
}

export class RankConfig extends withTables({ init: 'rank_init' }) {
  static rank: Record<string, RankRow> = {};
  static label: Record<string, { name: string }> = {};
  /** The boards of each tab. */
  static showList: Record<string, RankRow[]> = {};

  /** A board as its row has it, read in pages as long as all others. */
  static board(type: number): BoardRules {
    const size = Number(RankConfig.init['loadNum']?.value) || undefined;
    return { type, most: RankConfig.rank[type]?.rankingnum, size };
  }

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    RankConfig.rank = tables['rank_rank'] ?? {};
    RankConfig.label = tables['rank_label'] ?? {};
    RankConfig.getRankList();
  }

  static getRankList(): void {
    const listed = Object.values(RankConfig.rank).filter(({ show }) => show);
    RankConfig.showList = Object.fromEntries(Object.keys(RankConfig.label).map(label => [label, []]));
    for (const board of listed.sort(by(({ id }) => id))) RankConfig.showList[board.show!]?.push(board);
  }

  /** How many pages a board has. */
  static getRankAp(id: number, size: number): number {
    return Math.ceil((RankConfig.rank[id]?.rankingnum ?? 0) / size);
  }

  static getRankLabelById(id: number): number | undefined {
    return RankConfig.rank[id]?.show || undefined;
  }

  static getLabelName(label: number): string {
    return RankConfig.label[label]?.name ?? '';
  }

  /** Tabs with a board that the player may see. */
  static getLabelList(): number[] {
    return Object.keys(RankConfig.showList)
      .map(Number)
      .filter(label => RankConfig.getShowList(label).length > 0);
  }

  static getShowList(label: number | undefined): RankRow[] {
    const level = App.UserData.find('avatar')?.level ?? 0;
    return (RankConfig.showList[label ?? 0] ?? []).filter(({ teamlv }) => (teamlv ?? 0) <= level);
  }

  /** The board that a tab opens on. */
  static getFriendIdx(label: number): number | undefined {
    return RankConfig.getShowList(label)[0]?.id;
  }
}
