import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('days', {
  id: 10_008,
  level: 1,
  // First tab, because players open it first every day.
  place: 100,
  name: '每日签到',
  icon: 'hd_icon_qiandao_签_png',
  banner: 'hd_banner_10008_spring_street_qiandao_png;hd_banner_row_lanterns_palace_goldchest_png',
  describe: '每日签到一次，领取当日奖励；当日充值后可再领一次。<br/>连续签到另有连签奖励，第七日为大礼。',
});

export const i18n_local = texts(`
3500 每日签到
3501 连签有礼
3502 签到
3503 再领一次
3504 日日签到，日日有礼
3505 已签到
3506 第{0}天
3507 领取
3508 连签七日，开启大礼
3509 今日充值任意金额，即可再领一次奖励。是否前往充值？
5212 奖励预览
`);
