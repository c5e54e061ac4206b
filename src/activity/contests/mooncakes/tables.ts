import { tabsAt } from '../../../../resource/config/_activity';
import { byId, texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('contests', {
  id: 10_104,
  level: 54,
  name: '糕点大赛',
  icon: 'hd_icon_cake_png',
  scene: 'lanterns_garden_cake',
  describe: '收集食材制作糕点，做得越多奖励越多；<br/>活动结束后按制作数量排名发放奖励。',
});

export const rank_rank = byId([{ id: 43, name: '糕点大赛', sort: 'n,l,st', refreshInterval: 60, rankingnum: 50 }]);

export const i18n_local = texts(`
19700 剩余时间：<font color="#FFE08A">{0}</font>
19701 制作一个
19702 制作十个
19703 月下制糕，香飘满城
19704 已制作{0}个
19705 制作{0}个
19706 制作
19707 累计奖励
19708 排名奖励
19709 排行榜
19711 我的排名：{0}　制作：{1}个
19712 排名
19713 玩家
19714 等级
19715 制作数量
19716 <font color="#AD1800">{0}</font>/{1}
19717 <font color="#479000">{0}</font>/{1}
19718 {0}　{1}个
19719 {0}　{1}个
`);
