import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('days', {
  id: 10_072,
  level: 12,
  name: '周末签到',
  icon: 'hd_icon_qiandao_末_png',
  describe: '周末三日，每日签到有礼；错过的日子可花费元宝补签。',
});

export const i18n_local = texts(`
14600 剩余时间：<font color="#FFE08A">{0}</font>
14601 补签
14602 补签
14603 已领取
14604 未开启
14605 领取
14606 是否花费{0}{1}补签？
`);
