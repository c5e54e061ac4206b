import { App } from '../core/App';
import { GameData, type RowOf, type SettingName, setting, type Tables, withTables } from '../core/GameData';
import { type KV, pairs } from '../core/kv';
import type { TextRun } from '../engine';
import { type Band, bands, type IconData, icons, StringUtils } from '../ui';

type Skill = RowOf<'legion_legionskill'>;

/** Value of `type` or `numtype` for attributes in percent. */
const PERCENT = 2;

const awardFor = (awards: Band[], rank: number): IconData[] =>
  icons(awards.find(({ start, end }) => rank >= start && rank <= end)?.obs, { scale: 0.7, isBottom: false });

const percent = (value: number): string => {
  const shown = Math.round(value * 10_000) / 100;
  return `${Number.isInteger(shown) ? shown : shown.toFixed(2)}%`;
};

export class UnioConfig extends withTables(
  'legion_init',
  'legion_level',
  'legion_authority',
  'legion_task',
  'legion_active',
  'legion_contribute',
  'legion_support',
  'legion_dragon',
  'legion_bless',
  'legionwar_init',
  'legionwar_buff',
  {
    legion_blessLv: 'legion_blesslv',
    legion_legionSkill: 'legion_legionskill',
    legion_techType: 'legion_techtype',
    legion_legionSkillGroup: 'legion_legionskillgroup',
  },
) {
  /** Chests for the donations of a day: required points (`score`), and contents (`value`). */
  static dailyTask: { score: number; value: string }[] = [];
  static MaxLevel = 0;
  /** Rewards of the war by place: for legions, and for the players with the most wins. */
  static unioAwards: Band[] = [];
  static unioWinAwards: Band[] = [];
  /** Skills by group and id. */
  static skillData = new Map<number, Map<number, Skill>>();

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    UnioConfig.dailyTask = UnioConfig.setting('dailyTask')
      .split('|')
      .filter(Boolean)
      .map(entry => {
        const [score = '', value = ''] = entry.split(',');
        return { score: Number.parseInt(score, 10), value };
      });
    UnioConfig.MaxLevel = Object.keys(UnioConfig.legion_level).length;
    UnioConfig.unioAwards = bands(setting('legionwar_init', 'reward'));
    UnioConfig.unioWinAwards = bands(setting('legionwar_init', 'winReward'));
    UnioConfig.skillData = new Map();
    for (const skill of Object.values(UnioConfig.legion_legionSkill)) {
      const group = UnioConfig.skillData.get(skill.group) ?? new Map<number, Skill>();
      UnioConfig.skillData.set(skill.group, group.set(skill.id, skill));
    }
  }

  static setting(key: SettingName<'legion_init'>): string {
    return String(UnioConfig.legion_init[key]?.value ?? '');
  }

  static number(key: SettingName<'legion_init'>): number {
    return Number.parseInt(UnioConfig.setting(key), 10) || 0;
  }

  /** Returns the maximum number of members at a level. */
  static capacity(level: number): number {
    return UnioConfig.legion_level[level]?.member ?? 0;
  }

  /** Returns the experience in the table's row for the next level, or in its last row if there is none. */
  static nextExp(level: number): number {
    return UnioConfig.legion_level[Math.min(level + 1, UnioConfig.MaxLevel)]?.exp ?? 0;
  }

  /** Returns the price of founding a legion. */
  static createUnio(): KV {
    return pairs(UnioConfig.setting('foundCost'))[0]!;
  }

  /** Returns how many dungeon attempts a player can buy in a day. */
  static getDragonPurchaseTimes(): number {
    return UnioConfig.number('purchaseTimes');
  }

  static getbless(vocation: number): RowOf<'legion_bless'>[] {
    return Object.values(UnioConfig.legion_bless).filter(row => row.vocation === vocation);
  }

  static getAward(rank: number): IconData[] {
    return awardFor(UnioConfig.unioAwards, rank);
  }

  static getWinAward(rank: number): IconData[] {
    return awardFor(UnioConfig.unioWinAwards, rank);
  }

  /**
   * Formats an attribute, with its value multiplied by `factor`. Attributes without a text in `ownTexts` show their
   * name and value. If `textId` is given, the result is inserted into that text.
   */
  static attrToStr(
    { k, v }: KV,
    textId?: number,
    factor = 1,
    ownTexts: Record<string, { name: string; type?: number; numtype?: number }> = {},
  ): TextRun[] {
    const own = ownTexts[k];
    const row: typeof own = own ?? GameData.config['fight_attribute']?.[k];
    const value = (row?.type || row?.numtype) === PERCENT ? percent(v * factor) : String(Math.floor(v * factor));
    const text = own ? StringUtils.format(own['name'], value) : `${row?.name ?? k}:${value}`;
    return textId ? App.tr2(textId, text) : StringUtils.formatTextFlow(text);
  }
}
