import { GAINS_WINDOW } from '../../common/gains';
import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import type { EventName } from '../../core/EventMgr';
import { type KV, splitIds } from '../../core/kv';
import { ui } from '../../core/ui';
import { HeroEvent } from '../../hero/HeroEvent';
import type { ItemTotal } from '../../player/AvatarModel';
import { SymbolConfig, type Talisman } from './SymbolConfig';

export interface Loaded {
  sbs?: Talisman[];
  fl?: ItemTotal[];
  hk?: number[];
  symbols?: number[];
}

/** Changes in replies. New talismans and all counts come by push. */
export interface Changed {
  /** The talisman with its new level or star. */
  sv?: Talisman;
  /** Ids of talismans that are gone. */
  rm?: number[];
  /** Id of a resonance that was activated. */
  h?: number;
  ob?: KV[];
}

/** Model of the player's war talismans, their fragments and resonances. */
export class SymbolModel extends BaseModel {
  /** Talismans by id. */
  sbs: Record<number, Talisman> = {};
  /** Fragments. */
  fl: ItemTotal[] = [];
  /** Ids of activated resonances. */
  hk: number[] = [];
  /** All types that the player has ever owned. A resonance stays available if its talismans are gone. */
  symbols: number[] = [];

  update(body: Loaded, event?: EventName<unknown[]>, ...args: unknown[]): void {
    this.sbs = Object.fromEntries((body.sbs ?? []).map(talisman => [talisman.id, talisman]));
    this.fl = [...(body.fl ?? [])];
    this.hk = [...(body.hk ?? [])];
    this.symbols = [...(body.symbols ?? [])];
    if (event) App.EventMgr.event(event, args);
  }

  get(id: number): Talisman | undefined {
    return this.sbs[id];
  }

  /** Talismans that nobody wears. */
  get spare(): Talisman[] {
    const worn = App.UserData.find('hero')?.wearSymbols ?? {};
    return Object.values(this.sbs).filter(({ id }) => !worn[id]);
  }

  getFragmentCount(fragment: number): number {
    return this.fl.find(({ i }) => i === Number(fragment))?.c ?? 0;
  }

  /** Returns how many talismans of a type nobody wears. */
  getCount(tid: number, lv?: number): number {
    return countOf(this.spare, tid, lv);
  }

  /** Returns how many talismans of a type the player owns, worn or not. */
  getAllCount(tid: number, lv?: number): number {
    return countOf(Object.values(this.sbs), tid, lv);
  }

  /** Whether a talisman's star would consume raised talismans, because there are too few plain ones beside it. */
  wouldSpendRaised(rising: number, { k, v }: KV): boolean {
    const copies = this.spare.filter(({ id, tid }) => tid === k && id !== rising);
    const plain = copies.filter(({ lv, star, step }) => lv <= 1 && !star && !step);
    return copies.length >= v && plain.length < v;
  }

  // ---- pushes ------------------------------------------------------------------------------------------------------

  add(talismans: readonly Talisman[]): void {
    for (const talisman of talismans) {
      this.sbs[talisman.id] = talisman;
      if (!this.symbols.includes(talisman.tid)) this.symbols.push(talisman.tid);
    }
    App.UserData.hero.announceNew();
  }

  setFragments(holdings: readonly ItemTotal[]): void {
    for (const holding of holdings) {
      const known = this.fl.find(({ i }) => i === holding.i);
      if (known) known.c = holding.c;
      else this.fl.push(holding);
    }
  }

  // ---- red dots ----------------------------------------------------------------------------------------------------

  canSymbolUpGrade(id: number): boolean {
    const talisman = this.get(id);
    return Boolean(talisman && affords(SymbolConfig.levelCost(talisman.lv + 1)));
  }

  canSymbolUpStar(id: number): boolean {
    const talisman = this.get(id);
    return Boolean(talisman && affords(SymbolConfig.nextStar(talisman)?.cost));
  }

  checkFragmentRed(): boolean {
    return this.fl.some(({ i, c }) => c > 0 && c >= Number(SymbolConfig.symbol_fragment[i]?.param));
  }

  /** Whether a resonance can be activated. */
  checkActiveRed(): boolean {
    return Object.values(SymbolConfig.symbol_resonance).some(
      ({ id, treasure }) => !this.hk.includes(id) && this.hadAll(treasure),
    );
  }

  /** Whether the player has ever owned all types of a list. */
  hadAll(kinds: string): boolean {
    return splitIds(kinds).every(tid => this.symbols.includes(Number(tid)));
  }

  // ---- replies -----------------------------------------------------------------------------------------------------

  upgradeRes(body: Changed): void {
    this.#change(body);
    ui.toast(App.tr(17274));
  }

  upStarRes(body: Changed): void {
    this.#change(body);
    ui.toast(App.tr(17275));
  }

  activeRes({ h }: Changed): void {
    if (h !== undefined) this.hk.push(h);
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }

  mergeFragmentRes({ ob }: Changed): void {
    App.ViewMgr.open(GAINS_WINDOW, ob);
  }

  rebornRes(body: Changed): void {
    this.#change(body);
    ui.gains(body.ob);
  }

  decomposeRes(body: Changed): void {
    this.#change(body);
    ui.gains(body.ob);
  }

  decomposeFragmentRes({ ob }: Changed): void {
    ui.gains(ob);
  }

  #change({ sv, rm = [] }: Changed): void {
    if (sv && this.sbs[sv.id]) this.sbs[sv.id] = sv;
    for (const id of rm) delete this.sbs[id];
    App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE);
  }
}

const countOf = (talismans: readonly Talisman[], tid: number, lv?: number): number =>
  talismans.filter(talisman => talisman.tid === Number(tid) && (lv === undefined || talisman.lv === lv)).length;

const affords = (cost: KV | undefined): boolean => Boolean(cost && App.UserData.bag.canConsume1(cost.k, cost.v));
