import { placeOf, report } from './report';

export type Handler = (event: any) => void;

interface Listener {
  handler: Handler;
  owner: unknown;
  once: boolean;
  /** Part of how a control works, not of how a screen uses it. */
  wired: boolean;
  removed: boolean;
}

/** What happened: its name, what it carries, and whom it happened to. */
export class EngineEvent<T = any> {
  target: any = null;
  currentTarget: any = null;
  stopped = false;

  constructor(
    readonly type: string,
    public data?: T,
    readonly bubbles = false,
  ) {}

  /** The listeners of this object still hear it; objects further up do not. */
  stopPropagation(): void {
    this.stopped = true;
  }
}

/**
 * Synchronous events by name. A listener is its name, function and owner together: binding the same three twice counts
 * once. A listener added during a dispatch is not called by it; one removed during it is no longer called. One that throws
 * is reported and keeps the event from nobody else.
 */
export class Dispatcher {
  #listeners: Map<string, Listener[]> | undefined;

  on(type: string, handler: Handler, owner?: unknown): this {
    return this.#add(type, handler, owner, {});
  }

  /** A control's own wiring, on itself or on its parts: `offAll` leaves it alone. */
  wire(type: string, handler: Handler, owner?: unknown): this {
    return this.#add(type, handler, owner, { wired: true });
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

  /** Takes away every listener, or every one of a single name; what a control is wired with stays. */
  offAll(type?: string): this {
    for (const [name, list] of this.#listeners ?? []) {
      if (type !== undefined && type !== name) continue;
      for (const listener of list) listener.removed = !listener.wired;
      const wired = list.filter(listener => listener.wired);
      if (wired.length) this.#listeners!.set(name, wired);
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
    // Lists are replaced on removal and only grow at the end, so this walk sees what was bound when it began.
    for (let i = 0, count = list.length; i < count; i++) {
      const listener = list[i]!;
      if (listener.removed) continue;
      if (listener.once) this.off(event.type, listener.handler, listener.owner);
      try {
        listener.handler.call(listener.owner, event);
      } catch (error) {
        report(`event ${event.type} ${placeOf(error)}`, error);
      }
    }
  }

  #add(type: string, handler: Handler, owner: unknown, { once = false, wired = false }): this {
    this.#listeners ??= new Map();
    const list = this.#listeners.get(type);
    const listener = { handler, owner, once, wired, removed: false };
    if (!list) this.#listeners.set(type, [listener]);
    else if (!list.some(l => l.handler === handler && l.owner === owner)) list.push(listener);
    return this;
  }
}
