import { App } from '../../../core/App';
import { BaseProxy } from '../../../core/BaseProxy';
import { GameUtils } from '../../../core/GameUtils';

const STRENGTHEN = 2621;

export class ArtifactProxy extends BaseProxy {
  constructor() {
    super();
    // Each answer is taken as it comes, also one that nobody waits for any more.
    this.receiveServerMsg(STRENGTHEN, reply => App.UserData.artifact.strengthRes(reply), this);
  }

  /** A refusal is shown, but keeps nobody from playing. */
  load = this.loginRequest(
    2620,
    (body, reply) => {
      GameUtils.checkMsg(reply);
      App.UserData.artifact.update(body);
    },
    { anyState: true },
  );

  strength = this.request(STRENGTHEN, (afId: number) => ({ afId }), { lock: 'same', silent: true });

  /** Takes copies apart; their numbers are joined by ",". */
  decompose = this.request(2622, (afIds: string) => ({ afIds }), {
    store: body => App.UserData.artifact.decomposeRes(body),
    gains: 'ob',
  });
}
