import type { Cell, RowOf, SettingName, TableOf, Tables } from '../core/GameData';
import { GuoQiConfig } from '../growth/treasures/GuoQiConfig';
import { HeroConfig } from '../hero/HeroConfig';
import { battleSpeed } from '../ui/figure/ModelUnit';

/** What a fight needs to know of a general, or of who stands in his way. */
export interface FighterRow {
  id: number;
  name: string;
  wakename?: string;
  country: number;
  vocation?: number;
  skinid: number;
  isboss?: number;
  enlarge?: number;
  battlelight?: string;
  /** Skin of the god form. */
  god?: number;
}

const numbers = (text: Cell = ''): number[] => String(text).split(',').map(Number);

/** The battle's tables. */
export class BattleConfig {
  static sound_init: TableOf<'sound_init'> = {};
  static fight_init: TableOf<'fight_init'> = {};
  static fight_style: TableOf<'fight_style'> = {};
  static fight_recommend: TableOf<'fight_recommend'> = {};
  static skin_base: TableOf<'skin_base'> = {};
  static npc_base: TableOf<'npc_base'> = {};
  static skill_base: TableOf<'skill_base'> = {};
  static skill_buff: TableOf<'skill_buff'> = {};
  static skill_effect: TableOf<'skill_effect'> = {};
  static skill_report: TableOf<'skill_report'> = {};
  static fight_array: TableOf<'fight_array'> = {};
  static fight_defend: TableOf<'fight_defend'> = {};
  static fight_attribute: TableOf<'fight_attribute'> = {};
  static defeat: TableOf<'fight_defeat'> = {};
  /** Of the idle field. */
  static hitTime: number[] = [];
  static deathNum: number[] = [];
  static speed = 1;

  static SPEED1 = 0.8;
  static SPEED2 = 1;
  static SPEED3 = 1.5;

  static get NOW_SPEED(): number {
    return battleSpeed.now;
  }
  static set NOW_SPEED(speed: number) {
    battleSpeed.now = speed;
  }

  static initConfig(tables: Tables): void {
    BattleConfig.sound_init = tables['sound_init'] ?? {};
    BattleConfig.fight_init = tables['fight_init'] ?? {};
    BattleConfig.fight_style = tables['fight_style'] ?? {};
    BattleConfig.fight_recommend = tables['fight_recommend'] ?? {};
    BattleConfig.skin_base = tables['skin_base'] ?? {};
    BattleConfig.npc_base = tables['npc_base'] ?? {};
    BattleConfig.skill_base = tables['skill_base'] ?? {};
    BattleConfig.skill_buff = tables['skill_buff'] ?? {};
    BattleConfig.skill_effect = tables['skill_effect'] ?? {};
    BattleConfig.skill_report = tables['skill_report'] ?? {};
    BattleConfig.fight_array = tables['fight_array'] ?? {};
    BattleConfig.fight_defend = tables['fight_defend'] ?? {};
    BattleConfig.fight_attribute = tables['fight_attribute'] ?? {};
    BattleConfig.defeat = tables['fight_defeat'] ?? {};
    BattleConfig.initBattleSpeed();
    const field = tables['dragon_init'] ?? {};
    BattleConfig.hitTime = numbers(field['hitTime']?.value);
    BattleConfig.deathNum = numbers(field['deathNum']?.value);
    BattleConfig.speed = Number(field['speed']?.value ?? 1);
  }

  static initBattleSpeed(): void {
    const [one, two, three] = numbers(BattleConfig.getInit('speedScale') || '0.8,1,1.5');
    Object.assign(BattleConfig, { SPEED1: one, SPEED2: two, SPEED3: three, NOW_SPEED: one });
  }

  static getInit(name: SettingName<'fight_init'>): string {
    return String(BattleConfig.fight_init[name]?.value ?? '');
  }

  static treasure(id = 0): RowOf<'ware_base'> | undefined {
    return GuoQiConfig.getGuoQiMsg(id);
  }

  /** Whether a treasure comes onto the field for one of its skill's effects. */
  static shows(skill: number, effect: number): boolean {
    const shown = String(GuoQiConfig.skill[skill]?.show ?? '');
    return shown.split(';').includes(String(effect));
  }

  /** A general, or whoever else fights. */
  static getHeroData(id: number): FighterRow | undefined {
    return HeroConfig.hero_base[id] ?? BattleConfig.npc_base[id];
  }
}
