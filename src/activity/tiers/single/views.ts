import { App } from '../../../core/App';
import { claimable, DateUtils, RewardState } from '../../../ui';
import { listView } from '../../framework/listView';
import { type PaymentReward, paymentRewards, singleRecharge, untilReset } from './activity';

const [NONE_LEFT, TIMES_LEFT, UNLIMITED] = [20804, 20805, 20806];

function timesLeft({ left, limit }: PaymentReward) {
  if (limit < 0) return App.tr2(UNLIMITED);
  return App.tr2(left > 0 ? TIMES_LEFT : NONE_LEFT, left, limit);
}

const row = claimable('SingleRechargeItemRendererSkin', {
  words: 'labDesc',
  items: 'rewardGroup',
  icons: { scale: 97 / 108 },
  button: 'getGoBtn',
  texts: [20808, 20809, 20810],
  drawMore({ labFinish, labGet }, payment) {
    labFinish.textFlow = timesLeft(payment as PaymentReward);
    labGet.textFlow = App.tr2(20807, payment['waiting']);
    labGet.visible = payment.state === RewardState.CAN_GET;
  },
});

const SingleRechargeMainView = listView('SingleRechargeMainSkin', {
  banner: 'banner',
  help: ['helpBtn', 'name'],
  list: 'itemGroup',
  row,
  time: ['labCd', () => App.tr2(20802, DateUtils.getFormatBySecond15(untilReset(singleRecharge.data)))],
  texts: { labDesc: 20800, labDesc2: 20801 },
  rows: () => paymentRewards(singleRecharge.data),
});

export default singleRecharge.screens({ tab: { 51000: { SingleRechargeMainView } } });
