import { App } from '../../../core/App';
import { BaseProxy } from '../../../core/BaseProxy';
import { GameUtils } from '../../../core/GameUtils';
import type { Reply } from '../../../core/wire/frame';
import type { Artifact } from './ArtifactModel';

const STRENGTHEN_REQUEST = 2621;

export class ArtifactProxy extends BaseProxy {
  constructor() {
    super();
    // A permanent listener also applies replies that arrive after the request has timed out. The request still needs its
    // reply, which releases its lock.
    const take = (reply: Reply) => {
      App.MsgCenter.passOn(STRENGTHEN_REQUEST, reply);
      App.UserData.artifact.strengthRes(reply);
    };
    this.receiveServerMsg(STRENGTHEN_REQUEST, take, this);
  }

  /** An error state is shown, but the login continues. */
  load = this.loginRequest(
    2620,
    (body: { as?: Artifact[] }, reply) => {
      GameUtils.checkMsg(reply);
      App.UserData.artifact.update(body);
    },
    { anyState: true },
  );

  strength = this.request(STRENGTHEN_REQUEST, (afId: number) => ({ afId }), { lock: 'eachTap', silent: true });

  /** Dismantles copies. `afIds`: ids joined by ",". */
  decompose = this.request(2622, (afIds: string) => ({ afIds }), {
    store: (body: { rm: number[] }) => App.UserData.artifact.decomposeRes(body),
    gains: 'ob',
  });
}
