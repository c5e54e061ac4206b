import { boughtOf, offerRow } from '../../../common/offerRow';
import { App } from '../../../core/App';
import { DateUtils } from '../../../ui';
import { listView } from '../../framework/listView';
import { bookStore } from './activity';

const BookStoreView = listView('BookStoreSkin', {
  ...{ banner: 'banner', slogan: 'slogan', help: ['tipBtn'], list: 'list' },
  time: ['time', ({ entry }) => App.tr2(14205, DateUtils.getFormatBySecond15(entry.cd.left()))],
  row: offerRow('storeRendererSkin', {
    ...{ items: 'relist', icons: { scale: 0.9 }, limit: ['xinagou', 14202, 14203], slots: boughtOf },
    ...{ button: 'eventBtn', texts: { money: 1117 } },
  }),
});

export default bookStore.screens({ tab: { 46602: { BookStoreView } } });
