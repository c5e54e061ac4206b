import { App } from '../../core/App';
import type { RecordCtrl } from './RecordCtrl';

/** Leads to the hall's lists and fights. */
export const hall = (): RecordCtrl => App.CtrlMgr.getCtrl(10116)!;
