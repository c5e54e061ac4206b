import { report } from './report';

export type Handler = (event: any) => void;

interface Listener {
  handler: Handler;
  owner: unknown;
  once: boolean;
  /** Whether `offAll` keeps this listener. */
  isPermanent: boolean;
  removed: boolean;
}

/** An event with its name, its data and its target. */
export class EngineEvent<T = any> {
  target: any = null;
  currentTarget: any = null;
  stopped = false;

  constructor(
    readonly type: string,
    public data?: T,
    readonly bubbles = false,
  ) {}

  /** Stops the event from reaching parents. The other listeners of this object still receive it. */
  stopPropagation(): void {
    this.stopped = true;
  }
}

/**
 * Synchronous events by name. A listener is identified by name, function and owner, so binding the same three twice
 * counts once. A listener added during a dispatch is not called by it; one removed during it is no longer called. If a
 * listener throws, the error is reported and the others still run.
 */
export class Dispatcher {
  #listeners: Map<string, Listener[]> | undefined;

  on(type: string, handler: Handler, owner?: unknown): this {
    return this.#add(type, handler, owner, {});
  }

  /** Adds a listener that `offAll` keeps, because a control needs it for itself or for its parts. */
  onPermanent(type: string, handler: Handler, owner?: unknown): this {
    return this.#add(type, handler, owner, { isPermanent: true });
  }

  once(type: string, handler: Handler, owner?: unknown): this {
    return this.#add(type, handler, owner, { once: true });
  }

  off(type: string, handler: Handler, owner?: unknown): this {
    const list = this.#listeners?.get(type);
    const found = list?.find(l => l.handler === handler && l.owner === owner);
    if (list && found) {
      found.removed = true;
      const rest = list.filter(l => l !== found);
      if (rest.length) this.#listeners!.set(type, rest);
      else this.#listeners!.delete(type);
    }
    return this;
  }

  /** Removes all listeners, or those of one event. Listeners added by `onPermanent` stay. */
  offAll(type?: string): this {
    for (const [name, list] of this.#listeners ?? []) {
      if (type !== undefined && type !== name) continue;
      for (const listener of list) listener.removed = !listener.isPermanent;
      const permanent = list.filter(listener => listener.isPermanent);
      if (permanent.length) this.#listeners!.set(name, permanent);
      else this.#listeners!.delete(name);
    }
    return this;
  }

  hasListener(type: string): boolean {
    return this.#listeners?.has(type) ?? false;
  }

  emit(type: string, data?: unknown): void {
    if (this.#listeners?.has(type)) this.dispatch(new EngineEvent(type, data));
  }

  dispatch(event: EngineEvent): void {
    event.target ??= this;
    event.currentTarget = this;
    const list = this.#listeners?.get(event.type);
    if (!list) return;
    // Listeners added meanwhile come after `count`. Removed ones stay in this array, but are marked.
    for (let i = 0, count = list.length; i < count; i++) {
      const listener = list[i]!;
      if (listener.removed) continue;
      if (listener.once) this.off(event.type, listener.handler, listener.owner);
      try {
        listener.handler.call(listener.owner, event);
      } catch (error) {
        report(`event ${event.type}`, error);
      }
    }
  }

  #add(type: string, handler: Handler, owner: unknown, { once = false, isPermanent = false }): this {
    this.#listeners ??= new Map();
    const list = this.#listeners.get(type);
    const listener = { handler, owner, once, isPermanent, removed: false };
    if (!list) this.#listeners.set(type, [listener]);
    else if (!list.some(l => l.handler === handler && l.owner === owner)) list.push(listener);
    return this;
  }
}
