import { each, rounded, texts } from '../../../resource/config/_rows';

/** Systems 18 and 63 are the VIP levels and their gift packs. */
export const implementedSystems = [18, 63];

const LEVELS = 12;

/** Goals of the missions: kind, text, amount for a level, and link. */
const NEEDS: [kind: number, words: (value: number) => string, value: (level: number) => number, jump: number][] = [
  [1, value => `主公等级达到${value}级`, level => Math.min(100, 12 + level * 8), 100],
  [2, value => `总战力达到${value / 10_000}万`, level => rounded(60_000 * 1.4 ** level), 700],
  [3, value => `开服第${value}天`, level => level * 6 - 5, 100],
];

const missions = Array.from({ length: LEVELS }, (_, index) => index + 1).flatMap(level =>
  NEEDS.map(([target, words, value, linked], place) => {
    const id = level * 100 + place + 1;
    return { id, target, value: value(level), desc: 380_000 + id, linked, words: words(value(level)) };
  }),
);

export const vip_task = Object.fromEntries(
  missions.map(({ id, target, value, desc, linked }) => [id, { id, target, value, desc, linked }]),
);

/** Each row contains all privileges of its level. */
export const vip_base = each(1, LEVELS, vip => ({
  vip,
  attribute: `101:${vip * 120};201:${vip * 1500};301:${vip * 40};401:${vip * 40}${vip > 5 ? `;102:${(vip - 5) / 100}` : ''}`,
  speed2: 1,
  speed3: Number(vip >= 4),
  shop: vip >= 2 ? `301:${Math.ceil(vip / 2)}` : '',
  daily: Math.floor(vip / 2),
  toplimit: vip * 60,
  profit: vip >= 3 ? `2:${vip / 50};4:${vip / 50}` : '0',
  exchange: vip / 20,
  hero: vip * 5,
  task: NEEDS.map((_, place) => vip * 100 + place + 1).join(';'),
  reward: `1,1:${vip * 50}|2,30102:${vip}|3,2:${vip * 50_000}`,
}));

export const i18n_local = texts(
  `
3800 <font color="#66615C">{0} +{1};</font>\\n
3801 <font color="#66615C">{0} +{1}%;</font>\\n
3802 晋升贵族{0}
3803 {0} <font color="#AD1800">({1}/{2})</font>
3805 前往
3806 领取
3807 新
3808 战斗可用二倍速
3809 战斗可用三倍速
3810 杂货集市每日刷新次数+{0}
3811 日常副本每日购买次数+{0}
3812 征战收益累积时长+{0}分钟
3813 征战收益+{0}%
3814 商团兑换铜币+{0}%
3815 武将位+{0}
3816 请先完成任务并领取全部奖励
3817 {0} <font color="#479000">({1}/{2})</font>
3818 已达最高等级
3873 原价
3874 购买
3875 贵族{0}可购买
3876 是否花费{0}元宝购买该礼包？
`,
  missions.map(({ desc, words }) => `${desc} ${words}`).join('\n'),
);
