import { BaseClass, type BaseCtrl } from './base';

/** The modules' controllers by id. */
export class CtrlMgr extends BaseClass {
  #modules = new Map<number, BaseCtrl>();

  /** The first controller of an id stays. */
  register(id: number, ctrl: BaseCtrl): void {
    if (!this.#modules.has(id)) this.#modules.set(id, ctrl);
  }

  unregister(id: number): void {
    this.#modules.delete(id);
  }

  isExists(id: number): boolean {
    return this.#modules.has(id);
  }

  /** Modules call each other's controllers by id and know what they offer; one that is not there gives nothing. */
  getCtrl<T = any>(id: number): T | undefined {
    return this.#modules.get(id) as T | undefined;
  }

  clear(): void {
    this.#modules.clear();
  }
}
