import { App } from '../../../core/App';
import { claimable, RewardState } from '../../../ui';
import { listView } from '../../framework/listView';
import { saleRow } from '../../framework/sales';
import { jigsaw, offers, questionSwitch, tasks } from './activity';
import { JigsawFriendView, JigsawSelfView } from './friends';
import { JigsawGetView, JigsawMainView, JigsawShowView, jigsawRewardView } from './JigsawMainView';

const [ENOUGH, TOO_FEW] = ['#70A53D', '#D82222'];

const taskRow = claimable('JigsawTaskItemSkin', {
  words: 'lbTitle',
  items: 'list',
  remainingTime: ['lbTime', 20106],
  button: 'btnGet',
  texts: [20131, 20130],
  stamp: 'imgGet',
  icons: { scale: 0.75 },
  drawMore({ lbHave, btnGet }, { state, done, wanted, linked }) {
    const reached = state !== RewardState.CANT_GET;
    lbHave.visible = state !== RewardState.GOT;
    lbHave.textFlow = App.tr2(20108, reached ? ENOUGH : TOO_FEW, Math.min(done, wanted), wanted);
    btnGet.setEnabled(reached || Boolean(linked));
    if (!btnGet.enabled) btnGet.label = App.tr(20142);
  },
});

const JigsawTaskView = listView('JigsawTaskSkin', {
  list: 'list',
  row: taskRow,
  rows: (_: typeof jigsaw, tab) => tasks(tab).sort((a, b) => a.state - b.state),
  tabs: [
    ['btn1', 17618],
    ['btn2', 17619],
  ],
});

const JigsawMarketView = listView('JigsawMarketSkin', {
  list: 'list',
  rows: (_: typeof jigsaw) => offers(),
  row: saleRow('JigsawMarketItemSkin', {
    name: 'lbTitle',
    items: 'list',
    ends: ['lbTime', 20106],
    button: 'btnGet',
    icons: { scale: 0.75 },
    limit: ['lbXTime', 20107, 20107],
    textValues: ({ left, limit }) => [left > 0 ? ENOUGH : TOO_FEW, left, limit],
    price: { container: 'btnPrice', icon: 'imgCost', amount: 'lbCost', replacesButton: true },
    texts: { money: 1117, free: 1118, ask: 14802, quiet: questionSwitch('isShowMarket') },
  }),
});

export default jigsaw.screens({
  window: { 50500: { JigsawMainView } },
  subs: { 50501: { JigsawShowView }, 50502: { JigsawTaskView }, 50503: { JigsawMarketView } },
  popups: {
    50504: { JigsawGetView },
    50505: { jigsawRewardView },
    50506: { JigsawFriendView },
    50507: { JigsawSelfView },
  },
  jumps: { 50506: { activity: 'jigsaw', view: 50506 } },
});
