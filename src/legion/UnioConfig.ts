import { App } from '../core/App';
import { GameData, type Tables } from '../core/GameData';
import type { KV } from '../core/GameUtils';
import type { TextRun } from '../engine';
import { type IconData, icons, pairs, StringUtils } from '../ui';

type Row = Record<string, any>;
type Table = Record<string, Row>;

/** The legion's tables, and where they are kept. */
const FIELDS = {
  legion_init: 'legion_init',
  legion_level: 'legion_level',
  legion_authority: 'legion_authority',
  legion_task: 'legion_task',
  legion_active: 'legion_active',
  legion_contribute: 'legion_contribute',
  legion_support: 'legion_support',
  legion_dragon: 'legion_dragon',
  legion_bless: 'legion_bless',
  legion_blesslv: 'legion_blessLv',
  legionwar_init: 'legionwar_init',
  legionwar_buff: 'legionwar_buff',
  legion_legionskill: 'legion_legionSkill',
  legion_techtype: 'legion_techType',
  legion_legionskillgroup: 'legion_legionSkillGroup',
} as const;

/** Ranks from the first to the last, and what they get. */
export interface RankAward {
  start: number;
  end: number;
  obs: KV[];
}

const PERCENT = 2;

const awardsOf = (text = ''): RankAward[] =>
  text
    .split('|')
    .filter(Boolean)
    .map(entry => {
      const [range = '', items] = entry.split(',');
      const [start = 0, end = start] = range.split('-').map(Number);
      return { start, end, obs: pairs(items) };
    });

const awardFor = (awards: RankAward[], rank: number): IconData[] =>
  icons(awards.find(({ start, end }) => rank >= start && rank <= end)?.obs, { scale: 0.7, isBottom: false });

const percent = (value: number): string => {
  const shown = Math.round(value * 10_000) / 100;
  return `${Number.isInteger(shown) ? shown : shown.toFixed(2)}%`;
};

export class UnioConfig {
  static legion_init: Table = {};
  static legion_level: Table = {};
  static legion_authority: Table = {};
  static legion_task: Table = {};
  static legion_active: Table = {};
  static legion_contribute: Table = {};
  static legion_support: Table = {};
  static legion_dragon: Table = {};
  static legion_bless: Table = {};
  static legion_blessLv: Table = {};
  static legionwar_init: Table = {};
  static legionwar_buff: Table = {};
  static legion_legionSkill: Table = {};
  static legion_techType: Table = {};
  static legion_legionSkillGroup: Table = {};

  /** Donation chests of a day: the points that open them, and what is in them. */
  static dailyTask: { score: number; value: string }[] = [];
  static MaxLevel = 0;
  static unioAwards: RankAward[] = [];
  static unioWinAwards: RankAward[] = [];
  /** Skills by group and id. */
  static skillData = new Map<number, Map<number, Row>>();

  static initConfig(tables: Tables): void {
    for (const [table, field] of Object.entries(FIELDS)) UnioConfig[field] = tables[table] ?? {};
    UnioConfig.dailyTask = UnioConfig.setting('dailyTask')
      .split('|')
      .filter(Boolean)
      .map(entry => {
        const [score = '', value = ''] = entry.split(',');
        return { score: Number.parseInt(score, 10), value };
      });
    UnioConfig.MaxLevel = Object.keys(UnioConfig.legion_level).length;
    UnioConfig.unioAwards = awardsOf(UnioConfig.legionwar_init['reward']?.['value']);
    UnioConfig.unioWinAwards = awardsOf(UnioConfig.legionwar_init['winReward']?.['value']);
    UnioConfig.skillData = new Map();
    for (const skill of Object.values(UnioConfig.legion_legionSkill)) {
      const group = UnioConfig.skillData.get(skill['group']) ?? new Map<number, Row>();
      UnioConfig.skillData.set(skill['group'], group.set(skill['id'], skill));
    }
  }

  static setting(key: string): string {
    return UnioConfig.legion_init[key]?.['value'] ?? '';
  }

  /** Members that a legion of a level takes. */
  static capacity(level: number): number {
    return UnioConfig.legion_level[level]?.['member'] ?? 0;
  }

  /** Experience for the next level; at the last one what that took. */
  static nextExp(level: number): number {
    return UnioConfig.legion_level[Math.min(level + 1, UnioConfig.MaxLevel)]?.['exp'] ?? 0;
  }

  /** What founding a legion costs. */
  static createUnio(): KV {
    return pairs(UnioConfig.setting('foundCost'))[0]!;
  }

  static getDragonPurchaseTimes(): number {
    return Number.parseInt(UnioConfig.setting('purchaseTimes'), 10);
  }

  static getbless(vocation: number): Row[] {
    return Object.values(UnioConfig.legion_bless).filter(row => row['vocation'] === vocation);
  }

  static getAward(rank: number): IconData[] {
    return awardFor(UnioConfig.unioAwards, rank);
  }

  static getWinAward(rank: number): IconData[] {
    return awardFor(UnioConfig.unioWinAwards, rank);
  }

  /** An attribute with its value, in the words of a table of its own or by its common name, and within another text. */
  static attrToStr({ k, v }: KV, textId?: number, times = 1, table: Table = {}): TextRun[] {
    const own = table[k];
    const row = own ?? GameData.config['fight_attribute']?.[k];
    const value = (row?.['type'] || row?.['numtype']) === PERCENT ? percent(v * times) : String(Math.floor(v * times));
    const text = own ? StringUtils.format(own['name'], value) : `${row?.['name'] ?? k}:${value}`;
    return textId ? App.tr2(textId, text) : StringUtils.formatTextFlow(text);
  }
}
