import type { BaseModel } from './base';

/** The models of a login by field; each module adds its own to the type. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the modules
export interface UserModels {}

type ModelClass = new () => BaseModel;

/**
 * What the player has on this login. Every login replaces every model, so that nobody may keep one: look it up here each
 * time.
 */
export class UserData {
  /** Enciphers the frames of this login. */
  proxyUserKey = '';
  #models: [string, ModelClass][] = [];

  /** Says which models there are, in the order in which they are made. */
  define(models: [string, ModelClass][]): void {
    this.#models = models;
    this.reset();
  }

  /** For whoever knows a model by name only; it may not be there. */
  look(field: string): any {
    return (this as any)[field];
  }

  reset(): void {
    for (const [field, type] of this.#models) (this as any)[field] = new type();
  }
}

export interface UserData extends UserModels {}
