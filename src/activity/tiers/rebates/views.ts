import type { AnyActivity } from '../../../common/activity/define';
import { App } from '../../../core/App';
import type { Label } from '../../../engine';
import { claimable } from '../../../ui';
import { listView } from '../../framework/listView';
import { rebate, rebate2, rebate10096, rebate10128, rebateMerge } from './activity';

const TIER = { words: 'missionLb', progress: ['processLb', 9101, 9102], items: 'rewardGroup' } as const;
const BUTTON = { texts: [9104, 9105], stamp: 'getImg' } as const;

const tier = (skin: 'RebateItemRendererSkin' | 'Rebate2ItemRendererSkin', icons: { gap: number; scale: number }) =>
  claimable(skin, { ...TIER, ...BUTTON, button: 'goBtn', icons });
const mergedTier = claimable('RebateMergeItemRendererSkin', {
  ...TIER,
  ...BUTTON,
  button: 'getGoBtn',
  icons: { gap: 6, scale: 87 / 108 },
});

const TAB = { banner: 'banner', time: ['cdLb', 9106], help: ['helpBtn'], list: 'itemGroup' } as const;
/** Shows the activity's own name, because several rebates run side by side. */
const SLOGAN = {
  also: ({ lcLb }: { lcLb: Label }, { data }: AnyActivity) => {
    lcLb.textFlow = App.tr2(9103, data.atmp?.name ?? '');
  },
};
const later = { ...TAB, gap: 5, row: tier('Rebate2ItemRendererSkin', { gap: 10, scale: 98 / 108 }) };

const RebateMainView = listView('RebateMainSkin', {
  ...TAB,
  ...SLOGAN,
  gap: 10,
  arrowsOut: 18,
  row: tier('RebateItemRendererSkin', { gap: 6, scale: 87 / 108 }),
});
const Rebate2MainView = listView('Rebate2MainSkin', { ...later, ...SLOGAN });
const RebateMergeMainView = listView('RebateMergeMainSkin', { ...TAB, ...SLOGAN, gap: 10, row: mergedTier });
/** Shows the text of the activity's version on the banner. */
const RebateView = listView('Rebate10096ViewSkin', {
  ...later,
  also: ({ lcLb }, { data }) => {
    lcLb.text = data.atmp?.describe ?? '';
  },
});

export default [
  rebate.screens({ tab: { 20155: { RebateMainView } } }),
  rebate2.screens({ tab: { 46003: { Rebate2MainView } } }),
  rebate10096.screens({ tab: { 49100: { Rebate10096View: RebateView } } }),
  rebate10128.screens({ tab: { 52800: { Rebate10128View: RebateView } } }),
  rebateMerge.screens({ tab: { 20173: { RebateMergeMainView } } }),
];
