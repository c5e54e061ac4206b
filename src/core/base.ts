const instances = new WeakMap<Function, unknown>();

/** One lazy instance for each class derived from it. */
export class BaseClass {
  /** The instance of the class this is called on, made on the first call with that call's arguments. */
  static inst<T, A extends unknown[]>(this: new (...args: A) => T, ...args: Partial<A>): T {
    let instance = instances.get(this) as T | undefined;
    if (!instance) {
      instance = new this(...(args as A));
      instances.set(this, instance);
    }
    return instance;
  }
}

export class BaseCtrl {}

export class BaseModel {
  /** After a lost connection: takes over what the player has chosen, or stands in the middle of, which only the client knows. */
  keep(_before: this): void {}

  /** The same with what he has seen since he logged in; a new day shows him all again. */
  goOn(_before: this): void {}
}

type Derived = Record<string, any>;

/** One object that serves many records, one at a time, and works out each one's derived data only when it is stale. */
export class BaseVo<T = any> {
  data: T | undefined;
  id: number | string | undefined;
  updateids: Record<string, 0 | 1> = {};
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

  /** Works out the current record's derived data; true when it is fresh now. */
  update(): boolean {
    return true;
  }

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
