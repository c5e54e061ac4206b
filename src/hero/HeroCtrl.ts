import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { LayerManager } from '../core/views/LayerManager';
import { HeroEvent } from './HeroEvent';

export class HeroCtrl extends BaseCtrl {
  constructor() {
    super();
    App.ViewMgr.register(30132, 'ItemLackView', LayerManager.UI_Popup_Top);
    App.EventMgr.on(HeroEvent.EQUIP_COUNT_UPDATE, () => App.UserData.hero.updateEquips_(), this);
  }
}
