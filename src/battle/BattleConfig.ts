import { type Cell, type RowOf, type SettingName, type Tables, withTables } from '../core/GameData';
import { GuoQiConfig } from '../growth/treasures/GuoQiConfig';
import { HeroConfig } from '../hero/HeroConfig';
import { battleSpeed } from '../ui/figure/ModelUnit';

/** The data of a general or NPC that a fight needs. */
export interface FighterRow {
  id: number;
  name: string;
  /** Name after the awakening. */
  wakename?: string;
  country: number;
  vocation?: number;
  skinid: number;
  isboss?: number;
  enlarge?: number;
  /** Skeletal effect of light around an awakened figure. */
  battlelight?: string;
  /** Skin of the god form. */
  god?: number;
}

/** Whether a fighter is a boss who is larger than the others. */
export const isLargeBoss = ({ isboss, enlarge }: Partial<FighterRow> = {}): boolean =>
  Boolean(Number(isboss)) && Number(enlarge) > 1;

const numbers = (text: Cell = ''): number[] => String(text).split(',').map(Number);

/** The battle's tables. */
export class BattleConfig extends withTables(
  'sound_init',
  'fight_init',
  'fight_style',
  'fight_recommend',
  'skin_base',
  'npc_base',
  'skill_base',
  'skill_buff',
  'skill_effect',
  'skill_report',
  'fight_array',
  'fight_defend',
  'fight_attribute',
  { defeat: 'fight_defeat' },
) {
  /** For the idle battlefield: possible pauses after an attack in ms, and numbers of hits until a squad dies. */
  static hitTime: number[] = [];
  static deathNum: number[] = [];
  /** Speed of the idle battlefield. Fights use `NOW_SPEED`. */
  static speed = 1;

  /** Factors for the three battle speeds. */
  static SPEED1 = 0.8;
  static SPEED2 = 1;
  static SPEED3 = 1.5;

  static get NOW_SPEED(): number {
    return battleSpeed.now;
  }
  static set NOW_SPEED(speed: number) {
    battleSpeed.now = speed;
  }

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    BattleConfig.initBattleSpeed();
    const idleSettings = tables['dragon_init'] ?? {};
    BattleConfig.hitTime = numbers(idleSettings['hitTime']?.value);
    BattleConfig.deathNum = numbers(idleSettings['deathNum']?.value);
    BattleConfig.speed = Number(idleSettings['speed']?.value ?? 1);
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

  /** Whether a state treasure appears on the field for this effect of its skill. */
  static showsTreasure(skill: number, effect: number): boolean {
    const shown = String(GuoQiConfig.skill[skill]?.show ?? '');
    return shown.split(';').includes(String(effect));
  }

  /** Returns the row of a general or NPC. */
  static getHeroData(id: number): FighterRow | undefined {
    return HeroConfig.hero_base[id] ?? BattleConfig.npc_base[id];
  }
}
