import { contributions, safely } from '../core/contributions';

declare module '../core/contributions' {
  interface Contributions {
    /** Views that need a legion: they close when the player leaves his. */
    legionViews?: number[];
    /** Parts of the legion's record that other modules keep, by their keys: given to them whenever they come. */
    legionParts?: Record<string, (part: any) => void>;
    /** The war between servers: whether there is one, and whether the player's legion takes part. */
    legionWar?: { exists: () => unknown; joined: () => unknown };
  }
}

export const legionViews = (): number[] => contributions.all('legionViews');

/** Gives the others what they keep of a record. */
export function shareParts(record: object): void {
  for (const parts of contributions.all('legionParts'))
    for (const [key, take] of Object.entries(parts)) {
      const part = (record as Record<string, unknown>)[key];
      if (part !== undefined && part !== null) safely(`legion's ${key}`, () => take(part), undefined);
    }
}

export const warExists = (): boolean =>
  safely('legion war', () => Boolean(contributions.all('legionWar')[0]?.exists()), false);

export const warJoined = (): boolean =>
  safely('legion war', () => Boolean(contributions.all('legionWar')[0]?.joined()), false);
