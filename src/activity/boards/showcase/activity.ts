import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Showcase } from './Showcase';

export const csRankGuoQi = new Showcase({
  id: ActivityIds.CSRankingGuoQi,
  field: 'csRankGuoQi',
  load: 2230,
  clearsLeaders: true,
  board: 32,
  title: 'kfpx_font_gcbp_png',
  texts: { what: 15301, jump: 15302, own: 15304, value: 15306, needed: [15307], list: 15320, ownInList: 15322 },
});

export const csRankTotems = new Showcase({
  id: ActivityIds.CSRankingTotme,
  field: 'csRankTotems',
  load: 2236,
  board: 33,
  title: 'kfpx_font_tut_png',
  texts: { what: 15313, jump: 15317, own: 15314, value: 15315, needed: [15319, 15316], list: 15321, ownInList: 15323 },
});
