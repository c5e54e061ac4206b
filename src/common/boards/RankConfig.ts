import { App } from '../../core/App';
import { type Tables, withTables } from '../../core/GameData';
import { type BoardRules, by } from '../../ui';

/** A ranking in the tables. */
export interface RankRow {
  id: number;
  name: string;
  /** Tab that lists the ranking. Without one, the ranking appears elsewhere. */
  show?: number;
  /** Minimum level of a player who can see the ranking. */
  teamlv?: number;
  /** Maximum number of places. */
  rankingnum: number;
  /** Templates for the value of an entry, and for that of the first place. */
  type?: string;
  listtype?: string;
  /** For the ranking window: the keys of the values for the first place, a row, and the player's own entry. */
  newsort?: string;
  /** Template of the chat message with which players share their place. */
  shareid?: number;
  /** After how many minutes the server updates the ranking, for a text in the ranking window. */
  refreshinterval?: number;
  /** After how many seconds a mode reloads its own ranking. */
  refreshInterval?: number;
  /** Text id of the help. */
  i18n?: number;
  /** For rankings in other windows: the keys of the visible columns, separated by commas. */
  sort?: string;
}

export class RankConfig extends withTables({ init: 'rank_init' }) {
  static rank: Record<string, RankRow> = {};
  /** Tabs of the window with rankings. Each lists several of them. */
  static label: Record<string, { name: string }> = {};
  /** Rankings by tab. */
  static showList: Record<string, RankRow[]> = {};

  /** Returns the rules for loading a ranking, with the common page size. */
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

  /** Fills `showList`. */
  static getRankList(): void {
    const listed = Object.values(RankConfig.rank).filter(({ show }) => show);
    RankConfig.showList = Object.fromEntries(Object.keys(RankConfig.label).map(label => [label, []]));
    for (const board of listed.sort(by(({ id }) => id))) RankConfig.showList[board.show!]?.push(board);
  }

  /** Returns how many pages a ranking has. */
  static getRankAp(id: number, size: number): number {
    return Math.ceil((RankConfig.rank[id]?.rankingnum ?? 0) / size);
  }

  static getRankLabelById(id: number): number | undefined {
    return RankConfig.rank[id]?.show || undefined;
  }

  static getLabelName(label: number): string {
    return RankConfig.label[label]?.name ?? '';
  }

  /** Returns the tabs with at least one ranking that the player can see. */
  static getLabelList(): number[] {
    return Object.keys(RankConfig.showList)
      .map(Number)
      .filter(label => RankConfig.getShowList(label).length > 0);
  }

  static getShowList(label: number | undefined): RankRow[] {
    const level = App.UserData.find('avatar')?.level ?? 0;
    return (RankConfig.showList[label ?? 0] ?? []).filter(({ teamlv }) => (teamlv ?? 0) <= level);
  }

  /** Returns the ranking that a tab shows first. */
  static getFriendIdx(label: number): number | undefined {
    return RankConfig.getShowList(label)[0]?.id;
  }
}
