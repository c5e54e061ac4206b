import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';

export class TotemCtrl extends BaseCtrl {
  open(): unknown {
    return App.ViewMgr.open(46100);
  }
}
