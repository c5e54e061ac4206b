import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_120,
  level: 49,
  name: '星辰轮盘',
  icon: 'hd_icon_astrolabe_辰_png',
  describe:
    '购买道具即获赠轮盘抽奖机会；每次购买都会为奖池注入元宝。\n抽中百分比奖励时，获得奖池内相应比例的元宝。\n轮盘奖励可花费元宝刷新。',
});

export const i18n_local = texts(`
21300 星辰轮盘
21301 恭喜{0}
21302 ×{0}
21303 跳过动画
21304 本次免费
21305 奖池元宝
21306 购买{0}个{1}
21307 每次购买的<font color="#479000">{0}%</font>注入奖池，{1}后结束
21308 奖励预览
21309 轮盘上可能出现的奖励
21310 商店
21311 奖励
`);
