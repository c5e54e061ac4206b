import { App } from '../core/App';
import { GameData, type RowOf, type SettingName, setting, type TableOf, type Tables } from '../core/GameData';
import type { KV } from '../core/GameUtils';
import type { TextRun } from '../engine';
import { type Band, bands, type IconData, icons, pairs, StringUtils } from '../ui';

type Skill = RowOf<'legion_legionskill'>;

const PERCENT = 2;

const awardFor = (awards: Band[], rank: number): IconData[] =>
  icons(awards.find(({ start, end }) => rank >= start && rank <= end)?.obs, { scale: 0.7, isBottom: false });

const percent = (value: number): string => {
  const shown = Math.round(value * 10_000) / 100;
  return `${Number.isInteger(shown) ? shown : shown.toFixed(2)}%`;
};

export class UnioConfig {
  static legion_init: TableOf<'legion_init'> = {};
  static legion_level: TableOf<'legion_level'> = {};
  static legion_authority: TableOf<'legion_authority'> = {};
  static legion_task: TableOf<'legion_task'> = {};
  static legion_active: TableOf<'legion_active'> = {};
  static legion_contribute: TableOf<'legion_contribute'> = {};
  static legion_support: TableOf<'legion_support'> = {};
  static legion_dragon: TableOf<'legion_dragon'> = {};
  static legion_bless: TableOf<'legion_bless'> = {};
  static legion_blessLv: TableOf<'legion_blesslv'> = {};
  static legionwar_init: TableOf<'legionwar_init'> = {};
  static legionwar_buff: TableOf<'legionwar_buff'> = {};
  static legion_legionSkill: TableOf<'legion_legionskill'> = {};
  static legion_techType: TableOf<'legion_techtype'> = {};
  static legion_legionSkillGroup: TableOf<'legion_legionskillgroup'> = {};

  /** Donation chests of a day: the points that open them, and what is in them. */
  static dailyTask: { score: number; value: string }[] = [];
  static MaxLevel = 0;
  static unioAwards: Band[] = [];
  static unioWinAwards: Band[] = [];
  /** Skills by group and id. */
  static skillData = new Map<number, Map<number, Skill>>();

  static initConfig(tables: Tables): void {
    UnioConfig.legion_init = tables['legion_init'] ?? {};
    UnioConfig.legion_level = tables['legion_level'] ?? {};
    UnioConfig.legion_authority = tables['legion_authority'] ?? {};
    UnioConfig.legion_task = tables['legion_task'] ?? {};
    UnioConfig.legion_active = tables['legion_active'] ?? {};
    UnioConfig.legion_contribute = tables['legion_contribute'] ?? {};
    UnioConfig.legion_support = tables['legion_support'] ?? {};
    UnioConfig.legion_dragon = tables['legion_dragon'] ?? {};
    UnioConfig.legion_bless = tables['legion_bless'] ?? {};
    UnioConfig.legion_blessLv = tables['legion_blesslv'] ?? {};
    UnioConfig.legionwar_init = tables['legionwar_init'] ?? {};
    UnioConfig.legionwar_buff = tables['legionwar_buff'] ?? {};
    UnioConfig.legion_legionSkill = tables['legion_legionskill'] ?? {};
    UnioConfig.legion_techType = tables['legion_techtype'] ?? {};
    UnioConfig.legion_legionSkillGroup = tables['legion_legionskillgroup'] ?? {};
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

  /** Members that a legion of a level takes. */
  static capacity(level: number): number {
    return UnioConfig.legion_level[level]?.member ?? 0;
  }

  /** Experience for the next level; at the last one what that took. */
  static nextExp(level: number): number {
    return UnioConfig.legion_level[Math.min(level + 1, UnioConfig.MaxLevel)]?.exp ?? 0;
  }

  /** What founding a legion costs. */
  static createUnio(): KV {
    return pairs(UnioConfig.setting('foundCost'))[0]!;
  }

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

  /** An attribute with its value, in the words of a table of its own or by its common name, and within another text. */
  static attrToStr(
    { k, v }: KV,
    textId?: number,
    times = 1,
    table: Record<string, { name: string; type?: number; numtype?: number }> = {},
  ): TextRun[] {
    const own = table[k];
    const row: typeof own = own ?? GameData.config['fight_attribute']?.[k];
    const value = (row?.type || row?.numtype) === PERCENT ? percent(v * times) : String(Math.floor(v * times));
    const text = own ? StringUtils.format(own['name'], value) : `${row?.name ?? k}:${value}`;
    return textId ? App.tr2(textId, text) : StringUtils.formatTextFlow(text);
  }
}
