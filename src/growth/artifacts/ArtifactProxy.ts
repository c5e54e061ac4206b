import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { GameUtils } from '../../core/GameUtils';

const STRENGTHEN = 2621;

export class ArtifactProxy extends BaseProxy {
  constructor() {
    super();
    // Players tap quickly: each answer is taken as it comes, whoever asked.
    this.receiveServerMsg(STRENGTHEN, reply => App.UserData.artifact.strengthRes(reply), this);
  }

  /** A refusal is shown, but keeps nobody from playing. */
  load = this.loads(
    2620,
    (body, reply) => {
      GameUtils.checkMsg(reply);
      App.UserData.artifact.update(body);
    },
    { anyState: true },
  );

  strength(afId: number): void {
    this.sendSocketMsg({ protoType: STRENGTHEN, ver: 1, body: { afId } });
  }

  /** Takes copies apart; their numbers are joined by ",". */
  decompose(afIds: string): Promise<void> {
    return this.ask(2622, { afIds }, reply => App.UserData.artifact.decomposeRes(reply));
  }
}
