import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Showcase } from './Showcase';

export const csRankGuoQi = new Showcase({
  id: ActivityIds.CSRankingGuoQi,
  field: 'csRankGuoQi',
  loadType: 2230,
  clearsLeaders: true,
  board: 32,
  title: 'kfpx_font_gcbp_png',
  texts: {
    valueName: 15301,
    link: 15302,
    ownValue: 15304,
    leaderValue: 15306,
    needed: [15307],
    popupTitle: 15320,
    ownValueInPopup: 15322,
  },
});

export const csRankTotems = new Showcase({
  id: ActivityIds.CSRankingTotme,
  field: 'csRankTotems',
  loadType: 2236,
  board: 33,
  title: 'kfpx_font_tut_png',
  texts: {
    valueName: 15313,
    link: 15317,
    ownValue: 15314,
    leaderValue: 15315,
    needed: [15319, 15316],
    popupTitle: 15321,
    ownValueInPopup: 15323,
  },
});
