import type { BaseModel } from '../base';
import { coerceWrites } from '../coerce';
import { safely } from '../contributions';

/** Models by field. The resource build generates them from the manifests. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the build
export interface UserModels {}

type ModelClass = new () => BaseModel;

/** Creates a model. If it fails, the error is logged, and the other models are still created. */
const create = (field: string, type: ModelClass): BaseModel | undefined =>
  safely(`model ${field}`, () => coerceWrites(new type(), field), undefined);

/**
 * Models of the current login. Every login replaces all of them, so never keep a reference: read them from here each
 * time.
 */
export class UserData {
  /** Key that encrypts the frames of this login. */
  proxyUserKey = '';
  #models: [string, ModelClass][] = [];
  /** Date of the last login. */
  #day = '';

  /** Sets the classes of all models in the order of their creation, and creates the models. */
  define(models: [string, ModelClass][]): void {
    this.#models = models;
    this.reset();
  }

  /** Creates the models of modules that arrived later. Existing models stay. */
  extend(models: [string, ModelClass][]): void {
    this.#models = models;
    for (const [field, type] of models) (this as any)[field] ??= create(field, type);
  }

  /** Returns a model that may not exist yet, or whose field is known only at run time. */
  find<K extends string>(field: K): (K extends keyof UserModels ? UserModels[K] : BaseModel) | undefined {
    return (this as any)[field];
  }

  /** Replaces all models. After a silent reconnect, they take over what the player was doing. */
  reset(silent = false): void {
    const today = new Date().toDateString();
    const isSameDay = today === this.#day;
    this.#day = today;
    for (const [field, type] of this.#models) {
      const model = create(field, type);
      const before = (this as any)[field];
      if (silent) safely(`client state of ${field}`, () => model?.restoreClientState(before), undefined);
      if (silent && isSameDay) safely(`daily state of ${field}`, () => model?.restoreDailyState(before), undefined);
      (this as any)[field] = model;
    }
  }
}

export interface UserData extends UserModels {}
