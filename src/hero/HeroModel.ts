import { App } from '../core/App';
import { BaseModel } from '../core/base';
import { setting } from '../core/GameData';
import { merge } from '../core/merge';
import type { Held } from '../player/AvatarModel';
import type { Hero, Soul, Worn } from './Hero';
import { HeroEvent } from './HeroEvent';

const LOADED = ['hs', 'c', 'nbk', 'tav', 'vav', 's', 'f', 'oa', 'fi', 'aas'];

const init = (name: string): number => Number(setting('hero_init', name));

/** The player's generals, and who wears what. */
export class HeroModel extends BaseModel {
  hs: Hero[] = [];
  /** Bought expansions of the roster. */
  c = 0;
  /** Every general ever held, by star. */
  nbk: Record<number, number[]> = {};
  /** Equipment owned, and what of it nobody wears. */
  es: Held[] = [];
  es_: Record<number, Held> = {};
  /** War souls by their own number. */
  ss_: Record<number, Soul> = {};

  /** Who wears a piece, by the piece's own number. */
  wearArtifacts: Worn = {};
  wearSouls: Worn = {};
  wearTools: Worn = {};
  wearBooks: Worn = {};
  wearSymbols: Worn = {};
  wearFates: Worn = {};

  update(body: object): void {
    merge(this, body, { only: LOADED });
    this.updateWearProps();
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  get(id: number | string | undefined): Hero | undefined {
    return this.hs.find(hero => hero.id === Number(id));
  }

  getHeroAmount(): number {
    const privilege = App.UserData.look('vipModel')?.getHero() ?? 0;
    return init('capacity') + this.c * init('purchase') + privilege;
  }

  addHeroes(heroes: Hero[]): void {
    this.hs = [...this.hs, ...heroes];
    this.updateIllustrated();
    this.updateWearFates();
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  updateIllustrated(): void {
    for (const { sr, tid } of this.hs) this.nbk[sr] = [...new Set([...(this.nbk[sr] ?? []), tid])];
  }

  // ---- equipment ---------------------------------------------------------------------------------------------------

  equipLoad({ es = [] }: { es?: Held[] }): void {
    this.es = es;
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  updateEquips(entries: Held[]): void {
    const totals = new Map([...this.es, ...entries].map(held => [held.i, held]));
    this.es = [...totals.values()].filter(({ c }) => c > 0);
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  /** Counts again what nobody wears. */
  updateEquips_(): void {
    this.es_ = Object.fromEntries(this.es.map(({ i, c }) => [i, { i, c }]));
    for (const id of this.#worn('pe')) {
      const free = this.es_[id];
      if (free && free.c > 0) free.c--;
      else delete this.es_[id];
    }
    this.wearBooks = this.#wearers('pb');
  }

  getEquipCount(id: number): number {
    return this.es_[id]?.c ?? 0;
  }

  soulLoad({ ss = [] }: { ss?: Soul[] }): void {
    this.ss_ = {};
    this.addSouls(ss);
  }

  addSouls(souls: Soul[]): void {
    for (const soul of souls) this.ss_[soul.id] = soul;
  }

  // ---- who wears what ----------------------------------------------------------------------------------------------

  updateWearProps(): void {
    this.wearArtifacts = Object.fromEntries(this.hs.filter(({ paf }) => paf).map(({ paf, id }) => [paf, id]));
    this.wearSouls = this.#wearers('ps');
    this.wearTools = this.#wearers('pt');
    this.wearBooks = this.#wearers('pb');
    this.wearSymbols = this.#wearers('psy');
    this.updateWearFates();
  }

  updateWearFates(): void {
    this.wearFates = this.#wearers('pfy');
  }

  #worn(slots: 'pe'): number[] {
    return this.hs.flatMap(hero => Object.values(hero[slots] ?? {}));
  }

  #wearers(slots: 'ps' | 'pt' | 'pb' | 'psy' | 'pfy'): Worn {
    return Object.fromEntries(this.hs.flatMap(hero => Object.values(hero[slots] ?? {}).map(piece => [piece, hero.id])));
  }
}
