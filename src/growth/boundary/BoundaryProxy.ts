import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { ACTIVATE } from './BoundaryModel';
import type { BoundaryNews } from './BoundaryVo';

const LOAD = 6001;
const LEVEL_UP = 6003;
const PUSH = 6004;

/** Returns a function that applies a message of this type. */
const apply =
  (message: number) =>
  ({ ob, ...news }: BoundaryNews & { ob?: KV[] }): void => {
    ui.gains(ob);
    App.UserData.boundary.updateByServer(news, message);
  };

export class BoundaryProxy extends BaseProxy {
  boundaryPush = apply(PUSH);
  override pushes = { [PUSH]: unlessRefused(this.boundaryPush) };

  boundaryLoadReq = this.loginRequest(LOAD, apply(LOAD));
  boundaryActivateReq = this.request(ACTIVATE, () => ({}), { store: apply(ACTIVATE) });
  boundaryUpReq = this.request(LEVEL_UP, () => ({}), { lock: 'eachTap', store: apply(LEVEL_UP) });
}
