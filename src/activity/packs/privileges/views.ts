import { offerJump } from '../../../common/pay';
import { App } from '../../../core/App';
import { UIUtils } from '../../../ui';
import { listView } from '../../framework/listView';
import { saleRow } from '../../framework/sales';
import { tequan } from './activity';

/** Number of the time format with a single unit: days, or hours on the last day. */
const ONE_UNIT = 17;

const row = saleRow('TquanItemSkin', {
  name: 'tip',
  items: 'items',
  icons: { scale: 0.8 },
  // `over` shows the remaining time.
  ends: ['over', 1122, ONE_UNIT],
  button: 'btn',
  price: { container: 'coin', icon: 'coinIcon', amount: 'moneyNum' },
  texts: { money: 1117, soldOut: 1108, askFor: 18000, lack: offerJump },
  drawMore(parts, { bt, la, de, left }) {
    parts.changebg.source = bt;
    parts.mei.source = la;
    parts.jieshao.textFlow = App.tr3(de);
    UIUtils.setGrayFilter(parts.bg, !left);
  },
});

const TequanView = listView('TequanSkin', { list: 'list', gap: 8, row });

export default tequan.screens({ tab: { 2020: { TequanView } } });
