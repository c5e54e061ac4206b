import type { KV } from './kv';

/** What the core asks of the screens above it, which fill it in when they load. */
export const ui = {
  /** One line of text that rises and fades; it may be markup, and have a picture. */
  toast: (text: string, _markup?: boolean, _icon?: string): void => console.log('toast:', text),
  /** Items gained, as rising lines, and a text over them. */
  gains: (_items: readonly KV[] | Record<string, KV> | null | undefined, _textId?: number): void => {},
  /** A time left as text, by form number. */
  duration: (seconds: number, _form: number): string => String(seconds),
  /** Brings a scene to the front. */
  switchTo: (_scene: number, _open?: boolean): void => {},
  /** Whether a timed activity can be opened, by its name; says so where it cannot. Missing until the activities have come. */
  activityOpen: undefined as ((name: string) => boolean) | undefined,
  /** Whether a battle is being played. */
  fighting: (): boolean => false,
  /** Whether the player pays: an order is on its way, or he has not come back from the channel's page. */
  paying: (): boolean => false,
  /** The player has seen a popup: a tutorial that waited for that goes on, or begins with one of these steps. */
  seen: (_firstSteps?: readonly number[]): void => {},
  /** Whether the tutorial holds the player to one step. */
  guided: (): boolean => false,
};
