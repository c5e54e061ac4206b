import { hallEntrance } from '../../../resource/config/_halls';
import { byId, settings, texts } from '../../../resource/config/_rows';
import { questionRows } from './questions';

export const implementedSystems = [9];

const PRIZES: [places: string, items: string][] = [
  ['1-1', '1:500;30204:10;30102:2'],
  ['2-2', '1:400;30204:8;30102:1'],
  ['3-3', '1:300;30204:6;30102:1'],
  ['4-10', '1:200;30204:5;30101:4'],
  ['11-20', '1:120;30204:3;30101:2'],
  ['21-50', '1:60;30101:2'],
];

export const answer_init = settings({
  obtain: PRIZES.map(prize => prize.join()).join('|'),
  rightItem: '2:20000;5:5',
  maxNum: 10,
  openTime: '19:00',
  reward: '2:50000;5:10',
});

export const answer_question = byId(questionRows);

export const tips_base = {
  1841: { desc: '作答时间已过' },
  1842: { desc: '你已出局，可继续观战' },
};

/** Entrance in the hall of modes with set times. */
const entrance = hallEntrance({
  system: 9,
  scene: 'spring_street_schools_庞统',
  line: '博古通今，对答如流',
  rules: '限时回答问题，答得越快积分越高。',
  reward: '1;5;30102',
  times: `每日 ${answer_init['openTime']!.value}`,
  place: 3,
});
export const open_time = entrance.row;

export const i18n_local = texts(`${entrance.words}
1600 百家争鸣
1601 论辩
1602 排名
1604 今日论辩已毕
1605 所得奖励
1606 第{0}名
1610 等级
1611 成绩
1614 作答 {0}
1616 群贤毕至，论辩即将开始
1617 论辩已毕，诸君明日再会
1618 距开场 <font color=#FFE39A>{0}</font>
1619 上届三甲
1620 每日同一时辰开场，共十题，三选其一。\\n答得越快，积分越高；每答对一题即得奖励。\\n错过或答错三题即出局，出局后可继续观战。\\n散场时按积分排名，作答者皆有赏。
1621 {0}后散场
1624 第{0}名
1625 我的名次：{0}
1626 {0}
1628 {0}后出题
1629 群贤论辩
1630 第{0}题 / 共{1}题
1631 正解：{0}
1632 {0}后下一题
1633 {0}后结算
1635 {0}人
1636 答对{0}题　答错{1}题　积分{2}
1638 {0}　<font color=#70655A size=20>{1}</font>
1639 场上 {0}人
1640 你已出局，可继续观战
1641 {0}{1}
1642 答对{0}题，答错{1}题，积分{2}
1643 参与奖励
`);
