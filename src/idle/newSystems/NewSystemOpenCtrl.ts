import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';

export class NewSystemOpenCtrl extends BaseCtrl {
  openTipsView(): void {
    App.ViewMgr.open(46200);
  }

  openGetView(): void {
    App.ViewMgr.open(46201);
  }
}
