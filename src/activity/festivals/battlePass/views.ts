import { claimable } from '../../../ui';
import { listView } from '../../framework/listView';
import { tasks, zhanling } from './activity';
import { ZLBuyLvView, ZLJJView } from './popups';
import { ZhanLingMainView } from './ZhanLingMainView';
import { ZLReView } from './ZLReView';

const row = claimable('ZLTaskItemSKin', {
  words: 'txt',
  items: 'icon',
  button: 'useBtn',
  texts: [5830, 5829],
  stamp: 'imgGet',
  icons: { scale: 0.85 },
  drawMore({ tip, bar }, { title, done, wanted }) {
    tip.text = title;
    bar.maximum = wanted;
    bar.value = Math.min(done, wanted);
  },
});

const ZLtaskView = listView('ZLTaskSkin', {
  list: 'list',
  row,
  rows: (_: typeof zhanling, tab) => tasks(tab),
  tabs: [
    ['tab1', 5811],
    ['tab2', 5812],
  ],
});

export default zhanling.screens({
  window: { 20129: { ZhanLingMainView } },
  subs: { 20130: { ZLReView }, 20131: { ZLtaskView } },
  popups: { 20132: { ZLBuyLvView }, 20133: { ZLJJView } },
});
