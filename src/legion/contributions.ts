import { contributions, safely } from '../core/contributions';

declare module '../core/contributions' {
  interface Contributions {
    /** Views that close when the player leaves his legion. */
    legionViews?: number[];
    /** Handlers for parts of the legion's record that belong to other modules, by key. */
    legionParts?: Record<string, (part: any) => void>;
    /** The war between servers: whether one is running, and whether the player's legion takes part. */
    legionWar?: { exists: () => unknown; joined: () => unknown };
  }
}

export const legionViews = (): number[] => contributions.all('legionViews');

/** Passes the parts of a record to the modules that own them. */
export function shareParts(record: object): void {
  for (const handlers of contributions.all('legionParts'))
    for (const [key, handle] of Object.entries(handlers)) {
      const part = (record as Record<string, unknown>)[key];
      if (part !== undefined && part !== null) safely(`legion's ${key}`, () => handle(part), undefined);
    }
}

export const warExists = (): boolean =>
  safely('legion war', () => Boolean(contributions.all('legionWar')[0]?.exists()), false);

export const warJoined = (): boolean =>
  safely('legion war', () => Boolean(contributions.all('legionWar')[0]?.joined()), false);
