import { event } from '../../../core/EventMgr';
import { ActivityIds } from '../../framework/ActivityConst';
import { Rebate } from './Rebate';

/** The first rebate has a look of its own; all later ones share theirs. */
const LATER = {
  event: event('REBATE2_ITEM_UPDATE'),
  rowSkin: 'Rebate2ItemRendererSkin',
  title: 9109,
  gap: 5,
  icons: { gap: 10, scale: 98 / 108 },
};

export const rebate = new Rebate({
  id: ActivityIds.Rebate,
  field: 'rebate',
  ctrl: 10080,
  jumps: { 4506: [] },
  claim: ['rebateGetRewardReq', 2172],
  event: event('REBATE_ITEM_UPDATE'),
  skin: 'RebateMainSkin',
  rowSkin: 'RebateItemRendererSkin',
  slogan: 9103,
  title: 9100,
  gap: 10,
  arrowsOut: 18,
  icons: { gap: 6, scale: 87 / 108 },
});

export const rebate2 = new Rebate({
  ...LATER,
  id: ActivityIds.Rebate2,
  field: 'rebate2',
  ctrl: 10081,
  claim: ['rebate2GetRewardReq', 2229],
  skin: 'Rebate2MainSkin',
  slogan: 9103,
});

export const rebate10096 = new Rebate({
  ...LATER,
  id: ActivityIds.rebate10096,
  field: 'rebate10096',
  claim: ['rebate3GetRewardReq', 2285],
  skin: 'Rebate10096ViewSkin',
});

export const rebate10128 = new Rebate({
  ...LATER,
  id: ActivityIds.Rebate10128,
  field: 'Rebate10128',
  claim: ['rebate3GetRewardReq', 6150],
  skin: 'Rebate10096ViewSkin',
});
