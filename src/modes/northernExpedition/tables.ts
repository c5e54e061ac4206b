import { hallEntrance } from '../../../resource/config/_halls';
import { byId, settings, texts } from '../../../resource/config/_rows';

export const implementedSystems = [25];

/** Rewards of the chests, by stage. */
const CHESTS = { 2: '1:50;2:60000', 4: '1:80;30202:3', 6: '1:100;30203:1', 8: '1:150;30204:6', 10: '1:200;30102:1' };

export const expedition_init = settings({
  dailyReward: Object.entries(CHESTS)
    .map(entry => entry.join(','))
    .join('|'),
  hardReward: '1:300;30102:1;30204:5',
});

/** Places along the way: villages first, then passes, and the capital at the end. */
const PLACES = ['village', 'tent', 'bridge', 'village', 'gate', 'tent', 'gate', 'tower', 'gate', 'hall'];

export const expedition_base = byId(PLACES.map((place, index) => ({ id: index + 1, icon: `prop_${place}_png` })));

export const secretary_base = {
  17: { subtype: 17, first: 1, title: '北伐', desc: '今日尚未破关', icon: 'item_banner_png', linked: 4401, openid: 25 },
};

/** Entrance in the hall of expeditions. */
const entrance = hallEntrance({
  system: 25,
  scene: 'snow_camp_northward_诸葛亮',
  line: '六出祁山，兴复汉室',
  rules: '率军北上，每日宝箱随进度开启。',
  reward: '9;30203;30102',
});
export const open_hall = entrance.row;

export const i18n_local = texts(`${entrance.words}
5200 已降低难度，北伐期间守军士气低落
5201 当前为<font color=#FFE39A>困难</font>难度
5202 全部攻克可开启困难宝箱
5203 天佑
5204 降低难度
5205 北伐进度
5206 本关已攻克
5207 北伐规则
5208 屡败屡战，天佑三军。\\n生命提升 {0}\\n攻击提升 {1}\\n防御提升 {2}\\n暴击提升 {3}
5209 依次攻克十处关隘，直取长安。\\n敌我双方的伤势都会保留，阵亡武将当日无法再战。\\n攻克指定关隘可开启宝箱，每日重置。\\n未降低难度而攻克全部关隘，可开启困难宝箱。
5210 降低难度后，剩余守军将被削弱，阵亡武将恢复生命，但无法开启困难宝箱。\\n是否降低难度？
5211 难度已降低
5214 请先攻克前面的关隘
5215 {0}关
5216 困难难度下攻克全部关隘后可开启
5217 已无法开启困难宝箱
5218 武将已全部阵亡，降低难度可使其恢复
5219 武将已全部阵亡，明日再战
`);
