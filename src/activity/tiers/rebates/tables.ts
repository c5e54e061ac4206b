import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

const RULES =
  '活动期间累计充值达到指定额度，即可领取对应奖励。\n每档奖励只能领取一次，活动结束后未领取的通过邮件补发。';

export const activity_base = tabsAt(
  'rebates',
  { id: 10_040, level: 1, paid: true, name: '累充返利', icon: 'hd_icon_chongzhi_返_png', describe: RULES, special: 1 },
  { id: 10_075, level: 27, paid: true, name: '充值豪礼', icon: 'hd_icon_libao_豪_png', describe: RULES },
  {
    id: 10_096,
    level: 37,
    paid: true,
    name: '军需返还',
    icon: 'hd_icon_food_需_png',
    describe: '累计充值达标，即返军需！',
  },
  { id: 10_111, level: 43, paid: true, name: '合服返利', icon: 'hd_icon_coins_合_png', describe: RULES },
  { id: 10_128, paid: true, name: '盟主厚赠', icon: 'hd_icon_shouchong_png', describe: '累计充值达标，盟主即赠将魂！' },
);

export const i18n_local = texts(`
9100 累计充值达到<font color="#AD1800">{0}</font>元
9101 <font color="#AD1800">{0}</font>/{1}
9102 <font color="#479000">{0}/{1}</font>
9103 {0}，\\n<font color="#FFE08A">越充越丰厚</font>！
9104 领取
9105 前往
9106 剩余时间：<font color="#FFE08A">{0}</font>
9109 累充<font color="#AD1800">{0}</font>元
`);
