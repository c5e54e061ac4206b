import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { HeroEvent } from './HeroEvent';

export class HeroCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(HeroEvent.EQUIP_COUNT_UPDATE, () => App.UserData.hero.updateEquips_(), this);
  }
}
