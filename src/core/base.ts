const instances = new WeakMap<Function, unknown>();

/** Base class of singletons. Each subclass has one instance, created lazily. */
export class BaseClass {
  /** Returns the instance of the class on which it is called. The first call creates it with the given arguments. */
  static inst<T, A extends unknown[]>(this: new (...args: A) => T, ...args: Partial<A>): T {
    let instance = instances.get(this) as T | undefined;
    if (!instance) {
      instance = new this(...(args as A));
      instances.set(this, instance);
    }
    return instance;
  }
}

/** Base class of controllers, which react to events and open a module's screens. Others find them in `CtrlMgr`. */
export class BaseCtrl {}

export class BaseModel {
  /** Copies unsent choices and other state of the client from the model that this one replaces after a reconnect. */
  restoreClientState(_before: this): void {}

  /** Copies what the player has seen today from the replaced model. Not called on a new day, which shows all again. */
  restoreDailyState(_before: this): void {}
}

type Derived = Record<string, any>;

/** Flyweight for many records. It holds one at a time, and caches the derived data of each until it is stale. */
export class BaseVo<T = any> {
  data: T | undefined;
  id: number | string | undefined;
  /** Records by id: 1 if their derived data is stale. */
  updateids: Record<string, 0 | 1> = {};
  /** Derived data by the id of the record. */
  fenvs: Record<string, Derived> = {};
  updating = false;
  protected _fenv: Derived | undefined;

  set(id: number | string, data: T): this {
    this.id = id;
    this.data = data;
    this.fenvs[id] ??= {};
    this._fenv = this.fenvs[id];
    this.refresh();
    return this;
  }

  /** Derived data of the current record. */
  get fenv(): Derived | undefined {
    if (!this.updating && this.id !== undefined) this.refresh();
    return this._fenv;
  }

  private refresh(): void {
    if (!this.wantUpdate()) return;
    this.updating = true;
    try {
      if (this.update()) this.markUpdate(this.id!, false);
    } finally {
      this.updating = false;
    }
  }

  /** Computes the derived data of the current record. Returns whether it is up to date now. */
  update(): boolean {
    return true;
  }

  /** Whether the derived data of the current record is stale. */
  wantUpdate(): boolean {
    if (this.id === undefined) return false;
    this.updateids[this.id] ??= 1;
    return this.updateids[this.id] === 1;
  }

  markUpdate(id: number | string, stale = true): void {
    this.updateids[id] = stale ? 1 : 0;
  }

  allMark(stale: boolean): void {
    for (const id in this.updateids) this.updateids[id] = stale ? 1 : 0;
  }

  clear(): this {
    this.data = undefined;
    this.id = undefined;
    this._fenv = undefined;
    return this;
  }
}
