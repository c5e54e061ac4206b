import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { HeroConfig } from '../HeroConfig';
import { HeroConst } from '../HeroConst';
import { HeroUtils, type MaterialPick } from '../HeroUtils';

const { Equals, ContryAny, Given } = HeroConst;
export const PICKER = 30109;
const ANYBODY = 'com_img_wujtx_png';

/** Who is given up for a star: of what kind, at which star, and how many. */
export interface MaterialSlot {
  type: number;
  star: number;
  count: number;
  /** Whose star rises, and whom his table names for it. */
  heroid: number;
  givenid?: number;
}

export interface SlotRules {
  /** The screen that the picker leads back to. */
  opener: number;
  /** He never is his own material. */
  raised?: number;
  /** Whether free copies are put in at once. */
  fills: boolean;
  /** The first slot is for the copy that rises: it may be locked, or stand in a line-up. */
  base?: boolean;
}

/** What a slot shows before anybody is in it. */
export interface SlotFace {
  name: string;
  icon: string;
  country?: number;
}

/** The slots of a star, and who has been chosen for each. */
export class MaterialSlots {
  materialType: MaterialSlot[] = [];
  selectMaterialIds: number[][] = [];

  constructor(
    readonly tid: number,
    /** The star that he has now: by it the tables name what it costs to leave it. */
    readonly star: number,
    readonly rules: SlotRules,
  ) {
    const needs = String(HeroConfig.hero_star[star]?.material || '')
      .split(';')
      .filter(Boolean);
    const given = GameUtils.str2kvmap(HeroConfig.hero_base[tid]?.appointcard ?? '')[star];
    const slots = needs.map(need => {
      const [type = 0, slotStar = 0, count = 0] = need.split(',').map(Number);
      return { type, star: slotStar, count, heroid: tid, ...(type === Given && { givenid: given }) };
    });
    if (rules.base && slots.length) slots.unshift({ type: Equals, star, count: 1, heroid: tid });
    this.materialType = slots;
    this.selectMaterialIds = slots.map(() => []);
    if (rules.fills) for (const index of slots.keys()) this.#fill(index);
  }

  get needed(): number {
    return this.materialType.reduce((sum, { count }) => sum + count, 0);
  }

  get chosen(): number {
    return this.selectMaterialIds.reduce((sum, ids) => sum + ids.length, 0);
  }

  /** Everybody chosen, as the server reads it; an empty slot leaves an empty group. */
  get text(): string {
    return this.selectMaterialIds.map(ids => ids.join()).join(';');
  }

  isFull(index: number): boolean {
    return this.selectMaterialIds[index]!.length >= this.materialType[index]!.count;
  }

  get allFull(): boolean {
    return this.materialType.every((_, index) => this.isFull(index));
  }

  /** Only copies of himself, and those whom the tables name, are nobody's choice. */
  #fill(index: number): void {
    const slot = this.materialType[index]!;
    if (slot.type !== Equals && slot.type !== Given) return;
    const chosen = this.selectMaterialIds[index]!;
    const free = this.candidates(index).filter(
      ({ id, heroItemData }) => heroItemData.requireSelection && !chosen.includes(id),
    );
    this.selectMaterialIds[index] = [...chosen, ...free.map(({ id }) => id)].slice(0, slot.count);
  }

  /** Lets go of those who have left the player since, or have risen; all others stay chosen. */
  refresh(): void {
    for (const [index, chosen] of this.selectMaterialIds.entries()) {
      const { star } = this.materialType[index]!;
      const left = chosen.filter(id => App.UserData.hero.get(id)?.sr === star);
      if (left.length === chosen.length) continue;
      this.selectMaterialIds[index] = left;
      if (this.rules.fills) this.#fill(index);
    }
  }

  #taken(index: number): number[] {
    const others = this.selectMaterialIds.filter((_, other) => other !== index).flat();
    return this.rules.raised ? [this.rules.raised, ...others] : others;
  }

  #ignoresLocks(index: number): boolean {
    return Boolean(this.rules.base) && index === 0;
  }

  candidates(index: number): MaterialPick[] {
    const slot = this.materialType[index]!;
    return HeroUtils.getHeroStarSelectList(
      slot,
      this.#taken(index),
      slot.type,
      this.tid,
      this.star,
      this.#ignoresLocks(index),
    );
  }

  /** Whether enough are left who could still be put into a slot. */
  couldFill(index: number): boolean {
    const { type, count } = this.materialType[index]!;
    const chosen = this.selectMaterialIds[index]!;
    // Copies may be released first; of all others only who is free counts.
    const left = this.candidates(index).filter(
      ({ id, heroItemData }) => !chosen.includes(id) && (type === Equals || heroItemData.requireSelection),
    );
    return chosen.length < count && left.length >= count - chosen.length;
  }

  /** Lets the player choose for a slot. Closed without an answer, the picker leaves it as it was. */
  pick(index: number, done: () => void): void {
    const { tid, star, rules, materialType, selectMaterialIds } = this;
    const picker = App.ViewMgr.open(
      PICKER,
      tid,
      star,
      this.#taken(index),
      selectMaterialIds[index]!,
      materialType[index]!,
      this.#ignoresLocks(index),
      rules.opener,
      rules.raised ?? 0,
    );
    picker?.scope.listen(picker, HeroConst.Selected, ({ data }) => {
      selectMaterialIds[index] = data;
      done();
    });
  }

  // ---- how a slot looks --------------------------------------------------------------------------------------------

  face(index: number): SlotFace {
    const { type, star, heroid, givenid } = this.materialType[index]!;
    const own = HeroConfig.hero_base[heroid]!;
    const known = type === Equals ? own : type === Given ? HeroConfig.hero_base[givenid ?? 0] : undefined;
    if (known) return { name: known.name, icon: known.icon, country: known.country };
    const country = type === ContryAny ? own.country : undefined;
    return { name: App.tr(7916, star), icon: ANYBODY, country };
  }

  /** How many are in it of how many. */
  countText(index: number): string {
    return `${this.selectMaterialIds[index]!.length}/${this.materialType[index]!.count}`;
  }
}
