import { byId, texts } from '../../../resource/config/_rows';

/** Suggestions for growing stronger: a picture, its text, and the target of the button. */
const SUGGESTIONS = {
  recruit: ['js_icon_zhaomu_png', 3220, 900],
  level: ['js_icon_wujiang_png', 3221, 700],
  gear: ['js_icon_zhuangbei_png', 3222, 700],
  star: ['js_icon_xingxing_png', 3223, 700],
  lineUp: ['js_icon_zhenfa_png', 3224, 400],
} as const;

const ADVICE: [levels: string, suggestions: (keyof typeof SUGGESTIONS)[]][] = [
  ['1,19', ['recruit', 'level', 'lineUp']],
  ['20,44', ['recruit', 'level', 'gear', 'lineUp']],
  ['45', ['level', 'gear', 'star', 'lineUp']],
];

/** Suggestions after a defeat, by the player's level. */
export const fight_defeat = byId(
  ADVICE.map(([lv, suggestions], index) => {
    const column = (at: 0 | 1 | 2, separator: string) =>
      suggestions.map(suggestion => SUGGESTIONS[suggestion][at]).join(separator);
    return { id: index + 1, lv, icon: column(0, ';'), desc: column(1, ','), turn: column(2, ',') };
  }),
);

export const i18n_local = texts(`
3200 招募武将
3201 升级武将
3202 合成装备
3203 胜败乃兵家常事，变强之后再来一战！
3204 比武积分
3205 获得奖励
3206 当前积分 {0}
3207 <font color="#9BE05A">+{0}</font>
3208 当前排名 {0}
3209 <font color="#FF9A7A">{0}</font>
3214 战果积分
3215 造成伤害
3220 招募更强的武将
3221 提升武将等级
3222 穿戴更好的装备
3223 提升武将星级
3224 调整上阵阵容
14121 当前排名 {0}
14122 <font color="#9BE05A">+{0}</font>
14123 累计伤害 {0}
14124 <font color="#FF9A7A">{0}</font>
14125 讨伐战果
15618 积分 {0}
15619 排名 {0}
15620 点击任意处继续
15642 天梯战果
15643 获得奖励
18545 讨伐战果
22322 猎获之后，按伤害名次发放奖励
`);
