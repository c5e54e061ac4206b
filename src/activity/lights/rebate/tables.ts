import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';
import { levelOf } from '../../../../resource/config/unlock';

export const activity_base = tabsAt('luck', {
  id: 10_070,
  level: levelOf('战魂') + 1,
  name: '豪礼返利',
  icon: 'hd_icon_chongzhi_png',
  paid: true,
  describe: '活动期间每充值一定数额，获得一次抽奖机会。\n每次抽奖积累积分，积分达到目标可领取奖励。',
});

export const i18n_local = texts(`
15000 充值抽豪礼
15001 当前积分：<font color="#3F8000">{0}</font>
15002 抽{0}次
15003 剩余{0}次
15004 <u>获取更多次数</u>
15005 每充值{0}元宝，获得一次机会
15006 剩余时间：<font color="#FFE08A">{0}</font>
15007 恭喜<font color="#7A4418">{0}</font>抽中<font color="#3F8000">{1}×{2}</font>
15008 抽奖次数不足，是否前往充值？
`);
