import { App } from '../core/App';
import { BaseModel } from '../core/base';
import { recordsOf } from '../core/coerce';
import { GameData, type RowOf } from '../core/GameData';
import { merge } from '../core/merge';
import { report } from '../engine/report';
import type { Held } from '../player/AvatarModel';
import { lineUps, replacedHero } from './contributions';
import type { Hero, LineUp, Soul, Sources, Worn } from './Hero';
import { HeroConfig } from './HeroConfig';
import { HeroEvent } from './HeroEvent';
import { bonusOf, type LineUpBonus, strengthOf } from './power';

/** What a load of the generals may bring. */
const LOADED = ['hs', 'c', 'nbk', 'tav', 'vav', 's', 'f', 'oa', 'fi', 'aas'];
/** Stars whose number of generals the pools of fate ask for; the third pool has a count of its own. */
const POOL_STARS = { 1: 9, 2: 10 };

type Slots = 'pe' | 'ps' | 'pt' | 'pb' | 'psy' | 'pfy';

/** What follows from the records: worked out when first asked for after a change, so that no change has to pay for it. */
class Derived {
  #values = new Map<string, unknown>();

  get<T>(name: string, make: () => T): T {
    if (!this.#values.has(name)) this.#values.set(name, make());
    return this.#values.get(name) as T;
  }

  clear(): void {
    this.#values.clear();
  }
}

const equip = (id: number): Partial<RowOf<'equip_base'>> => GameData.config['equip_base']?.[id] ?? {};

function group<T>(list: readonly T[], by: (item: T) => number): Record<number, T[]> {
  const groups: Record<number, T[]> = {};
  for (const item of list) {
    const key = by(item);
    groups[key] ??= [];
    groups[key].push(item);
  }
  return groups;
}

/** The player's generals with all that belongs to them, and who wears what. */
export class HeroStore extends BaseModel {
  #hs: Hero[] = [];
  #byId = new Map<number, Hero>();
  /** Bought expansions of the roster. */
  c = 0;
  /** Every general ever held, by star. */
  nbk: Record<number, number[]> = {};
  /** What all generals share: attributes by source and by arm, and plain power. */
  tav?: Sources;
  vav?: Sources;
  s = 0;
  /** The next preview of a level-up counts many levels; once. */
  f = 0;
  /** Whether degrees may be looked at. */
  oa = 0;
  /** Rank of the fates, and a count for the third pool of fates. */
  fi = 0;
  aas = 0;
  /** Equipment owned, worn or not. */
  es: Held[] = [];
  /** War souls by their own number. */
  ss_: Record<number, Soul> = {};
  /** Fates owned, resonances awakened, and how often each pool was used. */
  fs: number[] = [];
  hk: number[] = [];
  at: Record<number, number> = {};

  /** The player wants no question before a potential is dropped. */
  noShowPotentialCancelTips = false;
  /** The recommended line-up looked at last. */
  lineupTjIdx?: number;

  readonly derived = new Derived();

  override restoreDailyState({ noShowPotentialCancelTips, lineupTjIdx }: this): void {
    Object.assign(this, { noShowPotentialCancelTips, lineupTjIdx });
  }

  get hs(): Hero[] {
    return this.#hs;
  }
  set hs(heroes: Hero[]) {
    this.#hs = heroes;
    this.#byId = new Map(heroes.map(hero => [Number(hero.id), hero]));
    this.derived.clear();
    for (const { tid } of heroes) if (!HeroConfig.hero_base[tid]) report(`no general ${tid} in the tables`);
  }

  update(body: object): void {
    merge(this, body, { only: LOADED });
    App.CtrlMgr.getCtrl(10011)?.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  // ---- the roster --------------------------------------------------------------------------------------------------

  get(id: number | string | undefined): Hero | undefined {
    return this.#byId.get(Number(id));
  }

  /** Everybody at a star, in the roster's order. */
  atStar(star: number): Hero[] {
    return this.derived.get('stars', () => group(this.hs, ({ sr }) => sr))[star] ?? [];
  }

  has(id?: number | string): Hero | undefined {
    return id ? this.get(id) : undefined;
  }

  /** Places of the roster. */
  getHeroAmount(): number {
    const privilege = App.UserData.find('vipModel')?.getHero() ?? 0;
    return HeroConfig.capacity + this.c * HeroConfig.purchase + privilege;
  }

  addHeroes(heroes: Hero[]): void {
    this.hs = [...this.hs, ...heroes];
    this.updateIllustrated();
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  rmHeros(...ids: (number | string)[]): void {
    const gone = new Set(ids.map(Number));
    this.hs = this.hs.filter(({ id }) => !gone.has(Number(id)));
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  /** Puts a record in the place of the old one. */
  replace(hero: Hero): void {
    this.hs = this.hs.map(old => (Number(old.id) === Number(hero.id) ? hero : old));
  }

  updateIllustrated(): void {
    for (const { sr, tid } of this.hs) {
      this.nbk[sr] ??= [];
      if (!this.nbk[sr].includes(tid)) this.nbk[sr].push(tid);
    }
  }

  /** Levels that the boundary shares; of the potentials only the points. */
  shareLvInfo(parts: Partial<Hero>[]): void {
    for (const { ppv, ...part } of parts) {
      const hero = this.get(part.id);
      if (!hero) continue;
      Object.assign(hero, part);
      if (ppv) hero.ppv = { ...hero.ppv, po: ppv.po };
    }
    this.derived.clear();
    App.EventMgr.event(HeroEvent.UPGRADE_FIN);
  }

  filterHeroList(
    inFormation?: boolean,
    locked?: boolean,
    countries?: readonly number[],
    stars?: readonly number[],
    excludeIds?: readonly (number | string)[],
  ): Hero[] {
    const standing = new Set(lineUps().heroes());
    const excluded = new Set(excludeIds?.map(Number));
    return this.hs.filter(
      ({ id, tid, lc, sr }) =>
        (locked === undefined || (lc === 1) === locked) &&
        (!countries || countries.includes(HeroConfig.hero_base[tid]?.country ?? 0)) &&
        (inFormation === undefined || standing.has(id) === inFormation) &&
        (!stars || stars.includes(sr)) &&
        !excluded.has(Number(id)),
    );
  }

  // ---- line-ups ----------------------------------------------------------------------------------------------------

  inShow(id: number | string): boolean {
    return this.shown.some(hero => hero.id === Number(id));
  }

  /** Who stands in the line-up that others see. */
  get shown(): Hero[] {
    return this.#members(lineUps().shown());
  }

  /** What they bring each other. */
  get lineUpBonus(): LineUpBonus {
    return this.derived.get('bonus', () => this.#bonusOf(lineUps().shown()));
  }

  /** Power of a general as a member of a line-up, or of none. */
  powerIn(hero: Hero, lineUp?: LineUp): number {
    return strengthOf(hero, this, lineUp && this.#bonusOf(lineUp)).allPower;
  }

  getLayoutPower(lineUp: LineUp): number {
    const bonus = this.#bonusOf(lineUp);
    return this.#members(lineUp).reduce((power, hero) => power + strengthOf(hero, this, bonus).allPower, 0);
  }

  #members(lineUp: LineUp): Hero[] {
    return Object.values(lineUp).flatMap(id => this.get(id) ?? []);
  }

  #bonusOf(lineUp: LineUp): LineUpBonus {
    return bonusOf(this.#members(lineUp), lineUps().formation(lineUp));
  }

  // ---- what nobody wears -------------------------------------------------------------------------------------------

  equipLoad({ es = [] }: { es?: Held[] }): void {
    this.es = es;
    this.derived.clear();
    App.CtrlMgr.getCtrl(10011)?.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  /** New totals of some kinds. */
  updateEquips(entries: Held[]): void {
    const totals = new Map([...this.es, ...entries].map(held => [held.i, held]));
    this.es = [...totals.values()].filter(({ c }) => c > 0);
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  /** Whatever anybody wears or owns may have changed. */
  updateEquips_(): void {
    this.derived.clear();
  }

  get es_(): Record<number, Held> {
    return this.derived.get('es_', () => {
      const free = new Map(this.es.map(({ i, c }) => [i, c]));
      for (const { pe } of this.#wearing) {
        for (const id of Object.values(pe ?? {})) free.set(id, (free.get(id) ?? 0) - 1);
      }
      return Object.fromEntries([...free].filter(([, c]) => c >= 0).map(([i, c]) => [i, { i, c }]));
    });
  }

  /** The same by the place where it is worn; and of each suit, by suit and place. */
  get esPoss(): Record<number, Held[]> {
    return this.derived.get('esPoss', () => group(Object.values(this.es_), ({ i }) => equip(i).position ?? 0));
  }
  get esSuits(): Record<number, Record<number, Held[]>> {
    return this.derived.get('esSuits', () => {
      const suited = Object.values(this.es_).filter(({ i }) => equip(i).suit);
      const suits = Object.entries(group(suited, ({ i }) => equip(i).suit ?? 0));
      return Object.fromEntries(suits.map(([suit, held]) => [suit, group(held, ({ i }) => equip(i).position ?? 0)]));
    });
  }

  getEquipCount(id: number): number {
    return this.es_[id]?.c ?? 0;
  }

  soulLoad({ ss = [] }: { ss?: Soul[] }): void {
    this.ss_ = {};
    this.addSouls(ss);
  }

  addSouls(souls: Soul[]): void {
    for (const soul of recordsOf<Soul>(souls, 'war souls')) this.ss_[soul.id] = soul;
    this.derived.clear();
  }

  rmSouls(ids: readonly (number | string)[]): void {
    for (const id of ids) delete this.ss_[Number(id)];
    this.derived.clear();
  }

  // ---- who wears what, by the piece's own number -------------------------------------------------------------------

  get wearArtifacts(): Worn {
    return this.derived.get('paf', () =>
      Object.fromEntries(this.#wearing.filter(({ paf }) => paf).map(({ paf, id }) => [paf, id])),
    );
  }
  get wearSouls(): Worn {
    return this.#wearers('ps');
  }
  get wearTools(): Worn {
    return this.#wearers('pt');
  }
  get wearBooks(): Worn {
    return this.#wearers('pb');
  }
  get wearSymbols(): Worn {
    return this.#wearers('psy');
  }
  get wearFates(): Worn {
    return this.#wearers('pfy');
  }

  #wearers(slots: Slots): Worn {
    return this.derived.get(slots, () => {
      const worn: Worn = {};
      for (const hero of this.#wearing) for (const piece of Object.values(hero[slots] ?? {})) worn[piece] = hero.id;
      return worn;
    });
  }

  /** Who is about to be replaced still wears what he has on. */
  get #wearing(): Hero[] {
    const leaving = replacedHero();
    return leaving && !this.get(leaving.id) ? [...this.hs, leaving] : this.hs;
  }

  isJxgWearSymbol(id: number): boolean {
    return Object.values(replacedHero()?.psy ?? {}).includes(id);
  }

  isJxgWearFate(id: number): boolean {
    return Object.values(replacedHero()?.pfy ?? {}).includes(id);
  }

  // ---- fates -------------------------------------------------------------------------------------------------------

  fataDataLoad(body: object): void {
    merge(this, body, { only: ['fs', 'hk', 'at'] });
    this.derived.clear();
  }

  isGetFate(id: number | string): boolean {
    return this.fs.includes(Number(id));
  }

  getHaveFate(): number[] {
    return this.fs;
  }

  getUseData(): Record<number, number> {
    return this.at;
  }

  getFateUpRankId(): number {
    return this.fi;
  }

  getFdata(heroId: number): Worn | undefined {
    return this.get(heroId)?.pfy;
  }

  /** How many generals the player ever had at a star. */
  getHaveD(star: number): number {
    return this.nbk[star]?.length ?? 0;
  }

  /** What each pool of fates compares with its need. */
  getHaveData(): Record<number, number> {
    return { 1: this.getHaveD(POOL_STARS[1]), 2: this.getHaveD(POOL_STARS[2]), 3: this.aas };
  }
}
