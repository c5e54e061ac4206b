import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { BoundaryConfig } from './BoundaryConfig';
import { BoundaryConst } from './BoundaryConst';
import { BoundaryCtrl } from './BoundaryCtrl';
import { BoundaryModel } from './BoundaryModel';
import { BoundaryProxy } from './BoundaryProxy';
import { BOUNDARY_SYSTEM, isUnlocked } from './BoundaryVo';

const model = () => App.UserData.find('boundary');
const data = () => model()?.data;

export default defineModule({
  configs: { BoundaryConfig },
  ctrls: { 10126: BoundaryCtrl },
  models: { boundary: BoundaryModel },
  loginRequests: { 6001: () => BoundaryProxy.inst().boundaryLoadReq() },
  emitAfterLogin: [BoundaryConst.BOUNDARY_UPDATE],
  reds: {
    [BOUNDARY_SYSTEM]: { on: [BoundaryConst.BOUNDARY_UPDATE, CommEvent.DAOJU_GX], test: () => model()?.getRed() },
  },
  sharedLevel: {
    active: () => isUnlocked() && Boolean(data()?.a),
    degree: () => data()?.sp ?? 0,
    added: () => data()?.canAddLv() ?? 0,
    includes: hero => data()?.isInBoundary(hero) ?? false,
    equips: () => data()?.pt,
    artifact: () => data()?.getShareArtifactLv()?.v ?? 0,
  },
  jumps: { 5100: { run: () => App.CtrlMgr.getCtrl(10126)?.open() } },
});
