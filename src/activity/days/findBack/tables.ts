import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('days', {
  id: 10_093,
  level: 15,
  name: '资源找回',
  icon: 'hd_icon_bag_png',
  describe: '前几日错过的资源，可免费或花费元宝找回；拥有特权者可找回更多。',
});

export const i18n_local = texts(`
17607 活动剩余：{0}
17661 展示剩余：{0}
18400 资源找回
18401 这一天没有可找回的资源
18402 免费找回
18403 元宝找回
18404 特权找回
18405 特权元宝找回
18406 {0}
18407 价值<font color="#7A4418">{0}</font>元宝
18408 已找回
18409 免费找回
18410 激活特权
18411 找回
18412 第{0}天
18413 今日资源明日可找回
`);
