import { App } from '../../core/App';
import { appliesTo, type GearKind, unworn } from '../../hero/gearKinds';
import type { Hero } from '../../hero/Hero';
import { HeroConfig } from '../../hero/HeroConfig';
import { SymbolConfig } from './SymbolConfig';

export const TALISMANS_SYSTEM = 55;
export const SLOTS = [1, 2];

/** Whether a slot is open. The second one opens with the general's awakening. */
export const isSlotOpen = ({ sr }: Pick<Hero, 'sr'>, slot: number): boolean => slot === 1 || sr >= HeroConfig.wakeStar;

/** Returns the types in the general's other slots, because he cannot wear two of the same type. */
export function typesInOtherSlots({ psy = {} }: Hero, slot: number): number[] {
  const others = Object.entries(psy).filter(([place]) => Number(place) !== slot);
  return others.flatMap(([, id]) => App.UserData.symbol.get(id)?.tid ?? []);
}

/** Talismans as a kind of gear. */
export const talismans: GearKind = {
  worn: 'psy',
  slots: SLOTS.length,
  system: TALISMANS_SYSTEM,
  unusedIds: () => unworn(Object.keys(App.UserData.symbol.sbs), App.UserData.hero.wearSymbols),
  piece(id) {
    const tid = App.UserData.symbol.get(id)?.tid ?? 0;
    const row = SymbolConfig.symbol_base[tid];
    return row && { tid, rank: row.quality };
  },
  isSlotOpen,
  fits: ({ tid }, hero, slot) =>
    appliesTo(SymbolConfig.symbol_base[tid]!.applyhero, hero.tid) && !typesInOtherSlots(hero, slot).includes(tid),
  canUpgrade: id => App.UserData.symbol.canSymbolUpGrade(id),
  canRefine: id => App.UserData.symbol.canSymbolUpStar(id),
  hasRedDot: () => App.UserData.symbol.checkActiveRed(),
};
