import { claimable } from '../../../ui';
import { listView } from '../../framework/listView';
import { giftsForConsumption } from './activity';

const row = claimable('GiftsForConsumptionRendererSkinSkin', {
  words: 'title',
  progress: ['jd', 17304, 17303],
  items: 'reList',
  icons: { scale: 87 / 108 },
  button: 'eventBtn',
  texts: [1118, 3785],
  stamp: 'ylq',
});

const GiftsForConsumptionView = listView('GiftsForConsumptionSkin', {
  banner: 'banner',
  slogan: 'slogan',
  time: ['time', 17305],
  help: ['tipBtn', 'name'],
  list: 'list',
  gap: 10,
  arrowsOut: 18,
  row,
});

export default giftsForConsumption.screens({ tab: { 47901: { GiftsForConsumptionView } } });
