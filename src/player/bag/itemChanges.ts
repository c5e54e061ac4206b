import { contributions, safely } from '../../core/contributions';
import type { Book } from '../../growth/books/BookModel';
import type { Tool } from '../../growth/heroTools/HeroToolConfig';
import type { Talisman } from '../../growth/talismans/SymbolConfig';
import type { Ware } from '../../growth/treasures/GuoQiModel';
import type { Artifact } from '../../hero/gear/artifacts/ArtifactModel';
import type { Hero, Soul } from '../../hero/Hero';
import type { AvatarInfo, Held } from '../AvatarModel';

/** All that a reward or a cost can change: new totals of what is counted, and the records of what is new. */
export interface ItemChange {
  /** The player's record. */
  ua?: Partial<AvatarInfo>;
  /** Resources, and those of events. */
  ur?: Held[];
  uact?: Held[];
  /** Things in the bag. */
  ui?: Held[];
  uh?: Hero[];
  ue?: Held[];
  us?: Soul[];
  uaf?: Artifact[];
  ub?: Book[];
  /** Treasure tools. */
  htl?: Tool[];
  /** State treasures and their fragments. */
  uw?: Ware[];
  uwf?: Held[];
  /** War talismans and their fragments. */
  usb?: Talisman[];
  usf?: Held[];
}

declare module '../../core/contributions' {
  interface Contributions {
    /** What this module does with its members of the item-change push, by which alone holdings change. */
    itemChanges?: { [Member in keyof ItemChange]?: (change: NonNullable<ItemChange[Member]>) => void };
  }
}

/** Leaves out what is missing: one empty record would break every count that comes after. */
export const withoutGaps = (change: ItemChange): ItemChange =>
  Object.fromEntries(
    Object.entries(change)
      .filter(([, value]) => value)
      .map(([member, value]) => [member, Array.isArray(value) ? value.filter(Boolean) : value]),
  );

/** Hands each member to the modules that hold such things, in the order in which they came. */
export function spread(change: ItemChange): void {
  const handed = contributions.all('itemChanges').flatMap(own => Object.entries(own)) as [
    string,
    (value: unknown) => void,
  ][];
  for (const [member, value] of Object.entries(change)) {
    for (const [, take] of handed.filter(([name]) => name === member)) {
      safely(`item change ${member}`, () => take(value), undefined);
    }
  }
}
