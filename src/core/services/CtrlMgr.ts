import { BaseClass, type BaseCtrl } from '../base';

/** The modules' controllers by id; the resource build reads them from the manifests. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the build
export interface Ctrls {}

type CtrlOf<K> = K extends keyof Ctrls ? Ctrls[K] : BaseCtrl;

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

  /** Another module's controller; none where the channel has taken it away. */
  getCtrl<K extends number>(id: K): CtrlOf<K> | undefined {
    return this.#modules.get(id) as CtrlOf<K> | undefined;
  }

  clear(): void {
    this.#modules.clear();
  }
}
