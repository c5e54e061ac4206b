import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

const MISSIONS = '活动期间完成任务即可领取奖励，并解锁对应的厚礼。';
const GIFTS = '完成任务后解锁，每份厚礼限购数次。';

export const activity_base = tabsAt(
  'festivals',
  {
    id: 10_045,
    level: 43,
    name: '封狼居胥',
    icon: 'hd_icon_saber_狼_png',
    describe: MISSIONS,
    scene: 'snow_camp_saber',
    otherparam: 'hd_banner_10045_snow_camp_saber_png;com_img_row_png',
  },
  {
    id: 10_046,
    level: 44,
    name: '凯旋厚礼',
    icon: 'hd_icon_gift_凯_png',
    describe: GIFTS,
    scene: 'dawn_palace_gift',
    otherparam: 'hd_banner_10046_dawn_palace_gift_png;com_img_row_png',
  },
  {
    id: 10_053,
    level: 49,
    name: '燕然勒功',
    icon: 'hd_icon_stele_勒_png',
    describe: MISSIONS,
    scene: 'maple_hills_stele',
    otherparam: 'hd_banner_10053_maple_hills_stele_png;com_img_row_png',
  },
  {
    id: 10_054,
    level: 50,
    name: '功臣厚礼',
    icon: 'hd_icon_gift_功_png',
    describe: GIFTS,
    scene: 'lanterns_palace_gift',
    otherparam: 'hd_banner_10054_lanterns_palace_gift_png;com_img_row_png',
  },
);

export const i18n_local = texts(`
3791 是否花费{0}元宝购买{1}？
6097 已完成
10000 进度{0}
10001 进度{0}
10002 限购{0}次
10003 完成任务解锁
10004 前往
10005 未完成
`);
