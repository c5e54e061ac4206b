import { countdownText } from '../../../common/activity/follow';
import { listView } from '../../framework/listView';
import { storeRow } from '../row';
import { bookStore, newBookStore } from './activity';

const BookStoreView = listView('BookStoreSkin', {
  banner: 'banner',
  slogan: 'slogan',
  help: ['tipBtn', 'name'],
  list: 'list',
  time: ['time', countdownText(14205)],
  row: storeRow,
});

export default [
  bookStore.screens({ tab: { 46602: { BookStoreView } } }),
  newBookStore.screens({ tab: { 47900: { NewBookStoreView: BookStoreView } } }),
];
