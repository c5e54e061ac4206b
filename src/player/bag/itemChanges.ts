import { contributions, safely } from '../../core/contributions';
import type { Book } from '../../growth/books/BookModel';
import type { Tool } from '../../growth/heroTools/HeroToolConfig';
import type { Talisman } from '../../growth/talismans/SymbolConfig';
import type { Ware } from '../../growth/treasures/GuoQiModel';
import type { Artifact } from '../../hero/gear/artifacts/ArtifactModel';
import type { Hero, Soul } from '../../hero/Hero';
import type { ItemTotal, SentAvatar } from '../AvatarModel';

/** Everything that a reward or a cost can change: new totals of counted items, and records of individual pieces. */
export interface ItemChange {
  /** The player's record. */
  ua?: Partial<SentAvatar>;
  /** Resources, and those of activities. */
  ur?: ItemTotal[];
  uact?: ItemTotal[];
  /** Items in the bag. */
  ui?: ItemTotal[];
  uh?: Hero[];
  /** Equipment. */
  ue?: ItemTotal[];
  us?: Soul[];
  uaf?: Artifact[];
  ub?: Book[];
  /** Generals' own weapons. */
  htl?: Tool[];
  /** State treasures and their fragments. */
  uw?: Ware[];
  uwf?: ItemTotal[];
  /** Talismans and their fragments. */
  usb?: Talisman[];
  usf?: ItemTotal[];
}

declare module '../../core/contributions' {
  interface Contributions {
    /** Functions that apply a module's part of the item-change push. Items change only by this push. */
    itemChanges?: { [Member in keyof ItemChange]?: (change: NonNullable<ItemChange[Member]>) => void };
  }
}

/** Removes missing values and null records. A handler would fail at a null record, and skip the rest of its list. */
export const withoutGaps = (change: ItemChange): ItemChange =>
  Object.fromEntries(
    Object.entries(change)
      .filter(([, value]) => value)
      .map(([member, value]) => [member, Array.isArray(value) ? value.filter(Boolean) : value]),
  );

/** Passes each member to the modules that handle it, in the order of the message. */
export function applyItemChange(change: ItemChange): void {
  const handlers = contributions.all('itemChanges').flatMap(own => Object.entries(own)) as [
    string,
    (value: unknown) => void,
  ][];
  for (const [member, value] of Object.entries(change)) {
    for (const [, apply] of handlers.filter(([name]) => name === member)) {
      safely(`item change ${member}`, () => apply(value), undefined);
    }
  }
}
