import { App } from '../../../core/App';
import type { Image } from '../../../engine';
import { type Claimable, claimable, type ProgressBar } from '../../../ui';
import { listView } from '../../framework/listView';
import { dailyRecharge, usualRecharge } from './activity';

interface Parts {
  slider: ProgressBar;
  bg: Image;
  bgtitl: Image;
}

/** Returns a function that draws a row's progress bar, and its pictures for the activity's version. */
const bar =
  (activity: typeof dailyRecharge | typeof usualRecharge) =>
  ({ slider, bg, bgtitl }: Parts, { done, wanted }: Claimable): void => {
    [bgtitl.source = '', bg.source = ''] = activity.params;
    slider.maximum = wanted;
    slider.value = Math.min(done, wanted);
  };

const row = claimable('DailyRechargeRendererSkin', {
  words: 'title',
  items: 'relist',
  icons: { scale: 0.7 },
  button: 'eventbtn',
  texts: [12700, 12701],
  stamp: 'getImg',
  drawMore: bar(dailyRecharge),
});

const DailyRechargeView = listView('DailyRechargeSkin', {
  banner: 'banner',
  time: ['time', 3790],
  list: 'list',
  row,
  also: ({ recharge }, { data }) => {
    recharge.textFlow = App.tr2(12703, data.recharge);
  },
});

const usualRow = claimable('UsualRechargeItemRendererSkin', {
  words: 'title',
  items: 'list',
  icons: { scale: 0.8 },
  button: 'getBtn',
  go: 'goBtn',
  texts: [20703, 20702],
  stamp: 'show',
  drawMore: bar(usualRecharge),
});

const UsualRechargeView = listView('UsualRechargeViewSkin', {
  banner: 'banner',
  time: ['t', 20701],
  list: 'list',
  row: usualRow,
  also: ({ banner, recharge }, { data }) => {
    banner.source ||= 'com_banner_mrcz_png';
    recharge.textFlow = App.tr2(20700, data.recharge);
  },
});

export default [
  dailyRecharge.screens({ tab: { 46601: { DailyRechargeView } } }),
  usualRecharge.screens({ tab: { 50900: { UsualRechargeView } } }),
];
