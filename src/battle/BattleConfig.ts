import type { Tables } from '../core/GameData';
import { GuoQiConfig } from '../growth/treasures/GuoQiConfig';
import { HeroConfig } from '../hero/HeroConfig';
import { battleSpeed } from '../ui/figure/ModelUnit';

type Rows<T = any> = Record<string, T>;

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

interface TreasureRow {
  baticon: string;
  model: number;
  music?: string;
  weight?: string;
  quality: number;
}

const TABLES = [
  ...['sound_init', 'fight_init', 'fight_style', 'fight_recommend', 'skin_base', 'npc_base', 'skill_base'],
  ...['skill_buff', 'skill_effect', 'skill_report', 'fight_array', 'fight_defend', 'fight_attribute'],
];
const numbers = (text = ''): number[] => String(text).split(',').map(Number);

/** The battle's tables. */
export class BattleConfig {
  static sound_init: Rows<{ value: string }> = {};
  static fight_init: Rows<{ value: string }> = {};
  static fight_style: Rows<{ map: string | number; turnlimit: number; name: string }> = {};
  static fight_recommend: Rows = {};
  static skin_base: Rows = {};
  static npc_base: Rows<FighterRow> = {};
  static skill_base: Rows = {};
  static skill_buff: Rows = {};
  static skill_effect: Rows = {};
  static skill_report: Rows<{ type: number; txt: string }> = {};
  static fight_array: Rows = {};
  static fight_defend: Rows = {};
  static fight_attribute: Rows = {};
  static defeat: Rows = {};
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
    for (const name of TABLES) (BattleConfig as unknown as Rows<Rows>)[name] = tables[name] ?? {};
    BattleConfig.defeat = tables['fight_defeat'] ?? {};
    BattleConfig.initBattleSpeed();
    const field: Rows<{ value: string }> = tables['dragon_init'] ?? {};
    BattleConfig.hitTime = numbers(field['hitTime']?.value);
    BattleConfig.deathNum = numbers(field['deathNum']?.value);
    BattleConfig.speed = Number(field['speed']?.value ?? 1);
  }

  static initBattleSpeed(): void {
    const [one, two, three] = numbers(BattleConfig.getInit('speedScale') || '0.8,1,1.5');
    Object.assign(BattleConfig, { SPEED1: one, SPEED2: two, SPEED3: three, NOW_SPEED: one });
  }

  static getInit(name: string): string {
    return String(BattleConfig.fight_init[name]?.value ?? '');
  }

  static treasure(id = 0): TreasureRow | undefined {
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
