import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

/** Limits for creating and joining groups, the size of a group, and the discounts per member and for a full group. */
export const RULES = { open: 3, join: 5, team: 3, step: 0.5, full: 1 };

export const activity_base = tabsAt('packs', {
  id: 10_063,
  level: 20,
  name: '桃园拼团',
  icon: 'hd_icon_peach_拼_png',
  scene: 'spring_garden_peach_刘备',
  describe:
    '开团、参团时不花元宝，满三人即成团付款发货。\n' +
    '每多一人便宜半折，成团后再减一折。\n' +
    '团长不想等，可按开团价先买；时间到未满员则散团。',
  otherparam: `${RULES.open};${RULES.join};${RULES.team};0;0;${RULES.step},${RULES.full}`,
});

/** Shown to a player who tries to buy alone when the group is already full. */
const FILLED = '队伍已满员，已按成团价付款发货';

export const tips_base = {
  1791: { desc: '队伍已满或已解散，未扣元宝' },
  1792: { desc: '次数已用完' },
  1793: { desc: '现在不能拼团' },
  1795: { desc: FILLED },
};

export const i18n_local = texts(`
14000 开团次数 {0}/{1}
14001 开团次数已用完 {0}/{1}
14002 参团次数 {0}/{1}
14003 参团次数已用完 {0}/{1}
14004 限时拼团
14005 全部队伍
14006 我的队伍
14007 第{0}场
14008 已结束
14009 进行中
14010 即将开始
14011 未开启
14012 原价{0}
14013 {0}元宝
14014 开团
14015 参团
14016 {0}队拼团中
14017 团长：{0}
14018 还差{0}人
14021 人越多越便宜；不想等，也可先买
14023 剩余 {0}
14024 加入别人的队伍，满员即成团
14025 {0}折
14026 {0}折
14027 团长：虚位以待
14028 拼团成功
14029 已结束
14030 成团时自动扣除元宝，物品直接放入行囊
14031 有你加入，全队享{0}折
14032 先买
14033 我来开团
14034 加入
14036 查看
14037 不再等人，按{0}折先买？
14038 元宝不足{0}，是否前往充值？
14040 还没有队伍，去开一团吧
14041 你还没有拼过团
14042 队伍已满或已解散，看看别的队伍吧
14043 ${FILLED}
14044 拼团已结束，未扣元宝
`);
