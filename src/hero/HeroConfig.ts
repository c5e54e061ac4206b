import { type RowOf, type SettingName, type Tables, withTables } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import { countOf, type KV, pairsByNumber, sumById } from '../core/kv';
import { type AttributeForm, type AttributeRow, attributeText } from '../ui/attributes';
import { countryIcons, soulFrame } from '../ui/items/pictures';
import { Attrib } from './HeroConst';
import { baseAttributesOf, ofRanks, talentsOf } from './strength';

/** A general's row in the tables. Lists of talents have the form "required value:talent". */
export type HeroRow = RowOf<'hero_base'>;

const RARE_SOUL_QUALITY = 5;
/** Order in which the attributes of a rank are listed. */
const RANK_ATTRIBUTES = [Attrib.BASE_HP, Attrib.BASE_ATK, Attrib.BASE_PHY_DEF, Attrib.BASE_MAG_DEF];

/** Tables of the generals. */
export class HeroConfig extends withTables(
  'hero_base',
  'hero_star',
  'hero_rank',
  'hero_level',
  'hero_talent',
  'hero_graphic',
  'hero_reincarnation',
  'hero_potential',
  'hero_practice',
  'hero_init',
  'fight_attribute',
  'skill_base',
  'skill_target',
  'soul_init',
  'soul_base',
) {
  /** Minimum star for an artifact, and for war souls. */
  static artifactStar = 0;
  static soulStar = 0;
  /** Star at which a general awakens. */
  static wakeStar = 0;
  /** How many generals can be released at once, and the star from which a release needs a confirmation. */
  static decompose = 0;
  static confirm = 0;
  /** Initial capacity of the roster, and how much each purchase adds. */
  static capacity = 0;
  static purchase = 0;
  static capacityPrice: KV[] = [];
  /** Scales of the generals' figures: in most screens, and in their details. */
  static standSize = 1;
  static modelSize = 1;
  /** Below level `k`, one tap raises a general by `v` levels. */
  static levelParm: KV = { k: 0, v: 1 };
  /** Required player level by slot for war souls. */
  static soulUnlock: Record<number, number> = {};
  /** Stars that composed generals can have. */
  static composeStar: number[] = [];
  /** Pictures of the soldiers by country: four for the upper side, four for the lower. */
  static soldier: string[] = [];
  /** Price by number of trainings at once, and the points that each training consumes. */
  static potentialItem: Record<number, KV> = {};
  static proficiency = 0;

  static readonly countryIcons = countryIcons;
  /** Country icons that are shown beside names. */
  static readonly countryNewIcons = HeroConfig.countryIcons;
  static readonly star9boxImage = 'com_img_wjpzk07_png';
  static readonly star10boxImage = 'com_img_wjpzk09_png';

  /** Caches of `getIllustratedAttribute` and `getIllustratedPower`. The keys are "type_star_level_rank". */
  private static has = new Map<string, KV[]>();
  private static hps = new Map<string, number>();

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    const text = (name: SettingName<'hero_init'>) => String(HeroConfig.hero_init[name]?.value ?? '');
    const count = (name: SettingName<'hero_init'>) => Number.parseFloat(text(name)) || 0;
    Object.assign(HeroConfig, {
      artifactStar: count('artifactStar'),
      soulStar: count('soulStar'),
      wakeStar: count('wakeStar'),
      decompose: count('decompose'),
      confirm: count('confirm'),
      capacity: count('capacity'),
      purchase: count('purchase'),
      capacityPrice: GameUtils.str2kv(text('capacityPrice')),
      standSize: count('standSize'),
      modelSize: count('modelSize'),
      levelParm: GameUtils.str2kv1(text('levelParm'), ','),
      soulUnlock: GameUtils.str2kvmap(text('soulUnlock')),
      composeStar: text('composeStar').split(',').map(Number),
      soldier: text('soldier').split(/[,;]/),
      potentialItem: pairsByNumber(text('potentialItem')),
      proficiency: count('proficiency'),
    });
    HeroConfig.has.clear();
    HeroConfig.hps.clear();
  }

  // ---- attributes --------------------------------------------------------------------------------------------------

  static getAttributeName(id: number): string | undefined {
    return HeroConfig.fight_attribute[id]?.name;
  }

  /** Returns the weight of an attribute in combat power. */
  static getScoreRatio(id: number): number {
    return Number(HeroConfig.fight_attribute[id]?.index) || 0;
  }

  static attr2str(
    list: readonly KV[],
    separator?: string,
    options?: AttributeForm & { template?: string; percentTemplate?: string; args?: unknown[] },
    names?: Record<string, AttributeRow>,
  ): string {
    return attributeText(list, separator, { ...options, names });
  }

  /** Returns the total attributes of all ranks up to this one. */
  static getRankAttribute(rank: number): KV[] {
    if (rank < 0) return [];
    const added = sumById(ofRanks(HeroConfig, rank));
    return RANK_ATTRIBUTES.map(k => ({ k, v: countOf(added, k) }));
  }

  /** Returns a general's attributes by the tables alone, without gear or bonuses of an owner. */
  static getIllustratedAttribute(tid: number, star: number, level: number, rank: number): KV[] | undefined {
    if (!HeroConfig.hero_base[tid]) return undefined;
    const key = [tid, star, level, rank].join('_');
    let list = HeroConfig.has.get(key);
    if (!list) {
      const progress = { tid, star, level, rank };
      list = sumById(baseAttributesOf(HeroConfig, progress), talentsOf(HeroConfig, progress));
      HeroConfig.has.set(key, list);
    }
    return list;
  }

  static getIllustratedPower(tid: number, star: number, level: number, rank: number): number {
    const key = [tid, star, level, rank].join('_');
    let power = HeroConfig.hps.get(key);
    if (power === undefined) {
      power = GameUtils.calHeroAttrScore(HeroConfig.getIllustratedAttribute(tid, star, level, rank) ?? []);
      HeroConfig.hps.set(key, power);
    }
    return power;
  }

  // ---- stars and the gallery ---------------------------------------------------------------------------------------

  static haveNextStar(tid: number, star: number): boolean {
    const most = HeroConfig.hero_base[tid]?.starmax ?? -1;
    return star < most && Boolean(HeroConfig.hero_star[star]?.material && HeroConfig.hero_star[star + 1]);
  }

  static getStarQuality(star: number): number {
    return HeroConfig.hero_star[star]?.quality ?? 1;
  }

  /** Returns the first entry of the gallery for a type of general. */
  static getGraphicByHeroid(tid: number): RowOf<'hero_graphic'> | undefined {
    return Object.values(HeroConfig.hero_graphic).find(({ heroid }) => heroid === tid);
  }

  /** Returns the entry of the gallery for a type of general at a star. */
  static getHeroG(tid: number, star: number): RowOf<'hero_graphic'> | undefined {
    return Object.values(HeroConfig.hero_graphic).find(shown => shown.heroid === tid && shown.star === star);
  }

  // ---- war souls ---------------------------------------------------------------------------------------------------

  static readonly getSoulQualityImage = soulFrame;

  /** Whether a war soul is rare enough for its own reveal animation. */
  static judgeSoul(id: number): boolean {
    return (HeroConfig.soul_base[id]?.quality ?? 0) >= RARE_SOUL_QUALITY;
  }

  // Types of souls whose skill names appear during a fight: always, or only with a basic attack or a rage skill.
  static getSoulShowTypes(): number[] {
    return HeroConfig.#soulEntries('showType').map(Number);
  }

  static getSoulNormalShowTypes(): string[][] {
    return HeroConfig.#soulEntries('onlyAttack').map(entry => entry.split(':'));
  }

  static getSoulAngerShowTypes(): string[][] {
    return HeroConfig.#soulEntries('onlySkill').map(entry => entry.split(':'));
  }

  static #soulEntries(name: SettingName<'soul_init'>): string[] {
    const value = String(HeroConfig.soul_init[name]?.value ?? '');
    return !value || Number(value) < 0 ? [] : value.split(';');
  }
}
