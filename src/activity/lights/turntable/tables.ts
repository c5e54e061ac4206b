import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_112,
  level: 46,
  name: '八方转盘',
  icon: 'hd_icon_wheel_八_png',
  describe:
    '每次抽取消耗一枚高级招募令，奖池内奖励按概率获得。\n部分珍贵奖励数量有限，抽完为止；累计次数达标可领取额外奖励。',
});

export const i18n_local = texts(`
20500 已抽{0}次
20501 <font color="{0}">{1}</font>/{2}
20502 奖池内所有奖励及概率
20503 剩余时间：<font color="#FFE08A">{0}</font>
20504 抽{0}次
`);
