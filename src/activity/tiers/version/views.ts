import { App } from '../../../core/App';
import { claimable } from '../../../ui';
import { listView } from '../../framework/listView';
import { dailyRecharge } from './activity';

const row = claimable('DailyRechargeRendererSkin', {
  ...{ words: 'title', items: 'relist', icons: { scale: 0.7 } },
  ...{ button: 'eventbtn', texts: [12700, 12701], stamp: 'getImg' },
  also({ slider, bg, bgtitl }, { done, wanted }) {
    const [title = '', ground = ''] = (dailyRecharge.entry.atmp?.otherparam ?? '').split(';');
    bgtitl.source = title;
    bg.source = ground;
    slider.maximum = wanted;
    slider.value = Math.min(done, wanted);
  },
});

const DailyRechargeView = listView('DailyRechargeSkin', {
  ...{ banner: 'banner', time: ['time', 3790], list: 'list', row },
  also: ({ recharge }, { entry }) => {
    recharge.textFlow = App.tr2(12703, entry.recharge);
  },
});

export default dailyRecharge.screens({ tab: { 46601: { DailyRechargeView } } });
