import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';

const STRENGTHEN = 2621;

export class ArtifactProxy extends BaseProxy {
  constructor() {
    super();
    // Players tap quickly: each answer is taken as it comes, whoever asked.
    this.receiveServerMsg(STRENGTHEN, reply => App.UserData.artifact.strengthRes(reply), this);
  }

  loadReq = this.load(2620, body => App.UserData.artifact.update(body));

  strength(afId: number): void {
    this.sendSocketMsg({ protoType: STRENGTHEN, ver: 1, body: { afId } });
  }

  /** Takes copies apart; their numbers are joined by ",". */
  decompose(afIds: string): Promise<void> {
    return this.ask(2622, { afIds }, reply => App.UserData.artifact.decomposeRes(reply));
  }
}
