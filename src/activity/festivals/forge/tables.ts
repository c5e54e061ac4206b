import { tabsAt } from '../../../../resource/config/_activity';
import { byId, rounded, texts } from '../../../../resource/config/_rows';
import { worthOf } from '../../../../resource/config/_worth';
import { equip_base } from '../../../../resource/config/equip';

export const activity_base = tabsAt('festivals', {
  id: 10_123,
  name: '锻造大赛',
  icon: 'hd_icon_anvil_png',
  describe: '紫色以上装备可锻造为更高品质的同类装备；<br/>锻造次数越多，奖励越多；活动结束后按次数排名发放奖励。',
});

/** Lowest and highest quality that can be forged. Equipment of the best quality cannot be forged. */
const [LOWEST, HIGHEST] = [4, 6];
/** Difference between the ids of equipment of two successive qualities. */
const NEXT = 100;

export const forging_change = byId(
  Object.values(equip_base)
    .filter(({ quality }) => quality >= LOWEST && quality <= HIGHEST)
    .map(({ id }) => ({
      id,
      initialid: id,
      transformationid: id + NEXT,
      price: `1:${rounded(worthOf(id + NEXT) - worthOf(id))}`,
    })),
);

export const forging_init = {
  frequency: { value: '1,1:60|3,30207:5;1:100|5,30203:1|10,1:500;30207:20|20,30203:3;1:888' },
  rank: {
    value: '1,1:2000;30203:3|2,1:1500;30203:2|3,1:1000;30203:1|4-10,1:400;30207:10|11-50,1:200;30207:5',
  },
};

export const rank_rank = byId([{ id: 44, name: '锻造大赛', sort: 'n,p', refreshInterval: 60, rankingnum: 50 }]);

export const i18n_local = texts(`
21800 千锤百炼，方成利器
21801 锻造排行
21802 次数奖励
21803 选一件装备，锻造为更高品质
21804 剩余时间：<font color="#FFE08A">{0}</font>
21805 锻造前
21806 锻造后
21807 {0}穿戴中
21808 闲置
21809 锻造
21810 请先选择要锻造的装备
21811 没有可锻造的装备
21812 选择装备
21813 锻造排行
21814 排名
21815 玩家
21816 锻造次数
21817 第{0}名
21818 奖励
21819 排行榜
21820 排名奖励
21821 锻造次数　<font color="{0}">{1}</font>/{2}
21822 领取
21823 前往
21824 已选择
21825 次数奖励
21826 是否花费{0}元宝锻造这件装备？锻造后原装备将消失。
21827 正在锻造，请稍候
`);
