import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { TotemEvent } from './TotemEvent';
import { TotemUtils } from './TotemUtils';

/** An active totem; the others have no record. */
export interface Totem {
  tid: number;
  lv: number;
  exp: number;
  /** How many steps were taken. After a fixed number of them, one step brings several times the experience. */
  upt: number;
}

export class TotemModel extends BaseModel {
  totems: Totem[] = [];

  initData({ totems = [] }: { totems?: Totem[] }): void {
    this.totems = totems;
  }

  updateAllData(totems: Totem[] = []): void {
    this.totems = totems;
    App.EventMgr.event(TotemEvent.TOTEM_UPDATE_DATA);
  }

  updateSingleData(totem: Totem): void {
    const own = this.getTotemDataByType(totem.tid);
    if (own) Object.assign(own, { lv: totem.lv, exp: totem.exp, upt: totem.upt });
    else this.totems = [...this.totems, totem].sort((a, b) => a.tid - b.tid);
    App.EventMgr.event(TotemEvent.TOTEM_UPDATE_DATA);
  }

  getTotemDataByType(type: number): Totem | null {
    return this.totems.find(({ tid }) => tid === type) ?? null;
  }

  getRed(): boolean {
    return TotemUtils.checkRed();
  }
}
