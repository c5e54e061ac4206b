import { App } from '../../core/App';
import type { RecordCtrl } from './RecordCtrl';

/** Returns the controller that opens the lists and fights of the hall. */
export const hall = (): RecordCtrl => App.CtrlMgr.getCtrl(10116)!;
