import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { ACTIVATE } from './BoundaryModel';

const LOAD = 6001;
const LEVEL_UP = 6003;
const PUSH = 6004;

function applyReply(message: number, { ob, ...body }: { ob?: KV[] }): void {
  if (ob) ui.gains(ob);
  App.UserData.boundary.updateByServer(body, message);
}

export class BoundaryProxy extends BaseProxy {
  override pushes = { [PUSH]: unlessRefused(this.boundaryPush) };

  boundaryLoadReq = this.loginRequest(LOAD, body => applyReply(LOAD, body));
  boundaryActivateReq = this.request(ACTIVATE, () => ({}), { store: body => applyReply(ACTIVATE, body) });
  boundaryUpReq = this.request(LEVEL_UP, () => ({}), {
    lock: 'quickTaps',
    store: body => applyReply(LEVEL_UP, body),
  });

  boundaryPush(body: object): void {
    applyReply(PUSH, body);
  }
}
