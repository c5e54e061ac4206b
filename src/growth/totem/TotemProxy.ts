import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import { ui } from '../../core/ui';
import { TotemEvent } from './TotemEvent';
import type { Totem, TotemModel } from './TotemModel';

const LOAD = 5751;

const totem = (): TotemModel => App.UserData.totem;

export class TotemProxy extends BaseProxy {
  override pushes = {
    [LOAD]: unlessRefused(({ totems }: { totems?: Totem[] }) => totem().updateAllData(totems)),
  };

  loadReq = this.loginRequest(LOAD, (body: { totems?: Totem[] }) => totem().initData(body));

  activeReq = this.request(5752, (tid: number) => ({ tid }), {
    store: (body: { totem: Totem }) => totem().updateSingleData(body.totem),
    event: TotemEvent.ACTIVE_TOTEM,
  });

  /** `type` is the number of steps: 1, 10 or 50. The reply has the gained experience and its multiple (`mu`). */
  upGradeReq = this.request(5753, (tid: number, type: number) => ({ tid, type }), {
    lock: 'eachTap',
    store({ totem: updated, mu, num }: { totem: Totem; mu?: number; num?: number }) {
      if (mu) ui.toast(App.tr(12119, num, mu));
      totem().updateSingleData(updated);
    },
  });

  advanceReq = this.request(5754, (tid: number) => ({ tid }), {
    store: (body: { totem: Totem }) => totem().updateSingleData(body.totem),
    event: TotemEvent.ADVANCE_TOTEM,
  });
}
