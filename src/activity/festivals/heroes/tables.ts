import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('festivals', {
  id: 10_127,
  name: '名将庆典',
  icon: 'hd_icon_貂蝉_庆_png',
  describe:
    '庆典期间完成挑战、累计充值、每日签到，均可获得丰厚奖励。<br/>当日充值或消费达标即可签到，错过的可付费补签。<br/>高级招募令用于抽奖。<br/>庆典结束后奖励仍会保留一段时间，请及时领取。',
  // One banner for each page, in their order.
  banner: [
    'hd_banner_10127_embers_camp_tiger_关羽_png',
    'hd_bg_maple_tai_jpg',
    'hd_banner_10127_lanterns_street_gift_貂蝉_png',
    'hd_banner_10127_spring_garden_peach_刘备_png',
    'hd_banner_10127_noon_street_silk_孙尚香_png',
  ].join(';'),
});

export const i18n_local = texts(`
1 抽取，得{0}{1}
123 是否花费{0}补签？
21400 全部奖励
21606 庆典已经结束
`);
