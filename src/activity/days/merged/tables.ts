import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('rebates', {
  id: 10_109,
  level: 40,
  paid: true,
  name: '合服签到',
  icon: 'hd_icon_qiandao_合_png',
  describe: '合服期间每日充值达到指定额度，即可签到领奖；<br/>错过的日子可购买礼包补签；签到足够天数可得最终奖励。',
});

export const i18n_local = texts(`
20200 剩余时间：<font color="#FFE08A">{0}</font>
20201 去充值
20202 最终奖励　已签到<font color="#479000">{0}</font>/{1}天
20203 最终奖励　已签到<font color="#AD1800">{0}</font>/{1}天
20204 未达成
20205 已领取
20206 领取
20207 每日充值满{0}元即可签到
20208 补签
20209 补签需购买{0}元礼包
20210 今日已充值<font color="#AD1800">{0}</font>元
20211 尚未开启
20212 补签
20213 第{0}天
20214 购买{0}元礼包，即可补签这一天。是否购买？
`);
