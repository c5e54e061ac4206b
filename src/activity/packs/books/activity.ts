import { ActivityIds } from '../../../common/activity/ActivityConst';
import { event } from '../../../core/EventMgr';
import { PackStore } from '../PackStore';
import { PLAIN } from '../plain';

export const bookStore = new PackStore({
  ...PLAIN,
  id: ActivityIds.bookStore,
  field: 'bookStore',
  ctrl: 10103,
  jumps: { 4523: [] },
  event: event('BOOKSTORE_UPDATE'),
});

export const newBookStore = new PackStore({
  ...PLAIN,
  id: ActivityIds.newBookStore,
  field: 'newBookStore',
  ctrl: 10124,
  jumps: { 4541: [] },
  event: event('NENBOOKSTORE_UPDATE'),
});
