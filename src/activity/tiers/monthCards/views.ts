import { listView } from '../../framework/listView';
import { monthCard } from './activity';
import { MonthCardItem } from './MonthCardItem';

const MonthCardView = listView('MonthCardSkin', {
  banner: 'banner',
  slogan: 'slogan',
  help: ['helpBtn'],
  list: 'itemGrp',
  row: MonthCardItem,
  across: true,
  gap: 22,
  rows: ({ data }) => Object.values(data.vo),
});

export default monthCard.screens({ tab: { 20117: { MonthCardView } } });
