import { BaseClass, type BaseCtrl } from '../base';

/** Controllers by id. The resource build generates them from the manifests. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the build
export interface Ctrls {}

type CtrlOf<K> = K extends keyof Ctrls ? Ctrls[K] : BaseCtrl;

export class CtrlMgr extends BaseClass {
  #ctrls = new Map<number, BaseCtrl>();

  /** Registers a controller, unless the id is taken. */
  register(id: number, ctrl: BaseCtrl): void {
    if (!this.#ctrls.has(id)) this.#ctrls.set(id, ctrl);
  }

  unregister(id: number): void {
    this.#ctrls.delete(id);
  }

  isExists(id: number): boolean {
    return this.#ctrls.has(id);
  }

  /** Returns another module's controller, or `undefined` if it has not loaded or the channel forbids it. */
  getCtrl<K extends number>(id: K): CtrlOf<K> | undefined {
    return this.#ctrls.get(id) as CtrlOf<K> | undefined;
  }

  clear(): void {
    this.#ctrls.clear();
  }
}
