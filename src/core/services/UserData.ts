import type { BaseModel } from '../base';
import { safely } from '../handin';
import { keepKinds } from '../kinds';

/** The models of a login by field; the resource build reads them from the manifests. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the build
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
  /** That of the last login. */
  #day = '';

  /** Says which models there are, in the order in which they are made. */
  define(models: [string, ModelClass][]): void {
    this.#models = models;
    this.reset();
  }

  /** Says that there are more by now: those that are here already stay as they are. */
  extend(models: [string, ModelClass][]): void {
    this.#models = models;
    for (const [field, type] of models) (this as any)[field] ??= keepKinds(new type(), field);
  }

  /** A model where there may be none yet: before the first login, or one that is known by its field only. */
  look<K extends string>(field: K): (K extends keyof UserModels ? UserModels[K] : BaseModel) | undefined {
    return (this as any)[field];
  }

  /** Makes all models anew. Of a connection that was merely lost the player notices nothing. */
  reset(silent = false): void {
    const today = new Date().toDateString();
    const isSameDay = today === this.#day;
    this.#day = today;
    for (const [field, type] of this.#models) {
      const model = keepKinds(new type(), field);
      const before = (this as any)[field];
      if (silent) safely(`keep ${field}`, () => model.keep(before), undefined);
      if (silent && isSameDay) safely(`go on ${field}`, () => model.goOn(before), undefined);
      (this as any)[field] = model;
    }
  }
}

export interface UserData extends UserModels {}
