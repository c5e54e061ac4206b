import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { CommEvent } from '../../core/CommEvent';
import type { Reply } from '../../core/wire/frame';

const take = (body: object) => App.UserData.newSystemOpen.updateData(body);

export class NewSystemOpenProxy extends BaseProxy {
  protected override pushes = {
    5763: (body: object, reply: Reply) => {
      if (reply.head.state === 200) take(body);
      else App.EventMgr.event(CommEvent.SHOW_TIPS, reply);
    },
  };

  /** Nobody is kept out for the sake of a present. */
  openLoadData = this.loads(
    5761,
    (body, reply) => {
      if (reply.head.state !== 200) App.EventMgr.event(CommEvent.SHOW_TIPS, reply);
      take(body);
    },
    { body: {}, anyState: true },
  );

  openGetPreviewRewardReq = this.request(5762, (pid: number) => ({ pid }), { lock: true, gains: 'ob', store: take });
}
