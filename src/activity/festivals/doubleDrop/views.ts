import { listView } from '../../framework/listView';
import { doubleDrop, listedDrops } from './activity';
import { DoubleDropEffectComponent } from './DoubleDropEffectComponent';
import { DoubleDropItemRenderer } from './DoubleDropItemRenderer';

const DoubleDropMainView = listView('DoubleDropMainSkin', {
  banner: 'bannerImg',
  slogan: 'slogan',
  time: ['cdLb', 17101],
  help: ['helpBtn'],
  texts: { tipsLb: 17100 },
  list: 'itemGrp',
  row: DoubleDropItemRenderer,
  rows: listedDrops,
});

export default doubleDrop.screens({
  tab: { 47600: { DoubleDropMainView } },
  classes: { DoubleDropEffectComponent },
  doubles: (system, mode) => doubleDrop.model.showTarget(system, mode),
});
