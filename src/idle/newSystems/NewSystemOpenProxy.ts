import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import { CommEvent } from '../../core/CommEvent';

const store = (body: { ap?: number[] }) => App.UserData.newSystemOpen.updateData(body);

export class NewSystemOpenProxy extends BaseProxy {
  override pushes = { 5763: unlessRefused(store) };

  /** A refused request for gifts must not stop the login. */
  openLoadData = this.loginRequest(
    5761,
    (body: { ap?: number[] }, reply) => {
      if (reply.head.state !== 200) App.EventMgr.event(CommEvent.SHOW_TIPS, reply);
      store(body);
    },
    { body: {}, anyState: true },
  );

  openGetPreviewRewardReq = this.request(5762, (pid: number) => ({ pid }), { gains: 'ob', store });
}
