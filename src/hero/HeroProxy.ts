import { App } from '../core/App';
import { BaseProxy } from '../core/BaseProxy';
import { HeroEvent } from './HeroEvent';

export class HeroProxy extends BaseProxy {
  load = this.loads(2500, body => App.UserData.hero.update(body), { anyState: true });
  equipLoad = this.loads(2600, body => App.UserData.hero.equipLoad(body), { anyState: true });
  soulLoad = this.loads(2630, body => App.UserData.hero.soulLoad(body), { anyState: true });

  /** Sells so many pieces of one kind of equipment. */
  equipSold = this.request(2603, (eid: number, num: number) => ({ eid, num }), {
    lock: true,
    event: HeroEvent.EQUIP_UPDATE,
    gains: 'ob',
  });
}
