import { tabsAt } from '../../../../resource/config/_activity';
import { byId, settings, texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('contests', {
  id: 10_059,
  level: 39,
  name: '龙舟竞渡',
  icon: 'hd_icon_ship_龙_png',
  scene: 'noon_river_ship',
  describe:
    '活动期间每日可参加三场竞渡。<br/>按住屏幕左右拖动龙舟，避开浮木、礁石与漩涡，拾取水中的粽子。<br/>耐久耗尽或抵达终点即结束，行得越远，奖励越丰厚。<br/>活动结束后，按最远里程的名次通过邮件发放奖励。',
});

/**
 * `changeRate` begins with the number of pixels per metre. `skillData` is how many seconds the shield and the blessing
 * last, and how much health the repair restores.
 */
export const dragonboat_init = settings({
  blood: 100,
  changeRate: '20:1',
  item: 46,
  skillData: '5,8,25',
  talkText: '听我鼓点，齐心划桨！;前面有浪，稳住船头！;粽子飘过来了，快捞上来！;一、二！一、二！;莫让别的龙舟赶上！',
  skillTalk: '铁壁护舟，百险不侵！;火油开道，前路无阻！;屈子庇佑，粽子翻倍！;喝口雄黄酒，再来！',
});

/** Speed of the boat from each distance on, as on the server. */
export const dragonboat_control = byId([
  { id: 1, mileage: 0, speed: 10 },
  { id: 2, mileage: 150, speed: 12 },
  { id: 3, mileage: 350, speed: 14 },
  { id: 4, mileage: 600, speed: 16 },
  { id: 5, mileage: 900, speed: 18 },
]);

export const dragonboat_distance = byId([
  { id: 1, mileage: '0-100', reward: '46:5;2:10000' },
  { id: 2, mileage: '101-200', reward: '46:10;2:20000' },
  { id: 3, mileage: '201-350', reward: '46:18;30202:1' },
  { id: 4, mileage: '351-500', reward: '46:28;30202:2' },
  { id: 5, mileage: '501-700', reward: '46:40;30101:1;1:20' },
  { id: 6, mileage: '701-900', reward: '46:55;30102:1;1:30' },
  { id: 7, mileage: '901-1199', reward: '46:75;30102:1;1:50' },
  { id: 8, mileage: '1200', reward: '46:100;30203:1;1:100' },
]);

export const dragonboat_rank = byId([
  { id: 1, rank: '1-1', reward: '1:3000;30203:5;46:500;30102:5' },
  { id: 2, rank: '2-2', reward: '1:2000;30203:4;46:400' },
  { id: 3, rank: '3-3', reward: '1:1500;30203:3;46:300' },
  { id: 4, rank: '4-10', reward: '1:800;30203:2;46:200' },
  { id: 5, rank: '11-20', reward: '1:400;30203:1;46:120' },
  { id: 6, rank: '21-50', reward: '1:200;46:80' },
  { id: 7, rank: '51-100', reward: '1:100;46:40' },
]);

export const i18n_local = texts(`
12600 剩余时间：{0}
12601 五月五，鼓声起，百舟竞渡
12602 按住屏幕左右拖动龙舟，避开险阻，捞起粽子
12603 开始竞渡
12604 今日剩余次数：<font color="#3F8000">{0}</font>
12605 左右拖动龙舟
12607 里程奖励
12608 竞渡结束时，按本场里程发放
12609 里程
12610 奖励
12611 排名奖励
12614 最远里程：{0}m
12615 我的排名：{0}
12616 本场竞渡
12617 行舟里程：{0}m
12618 　<font color="#AD1800">新纪录！</font>
12619 捞起粽子：{0}
12620 祝福所得：{0}
12621 确定
12622 竞渡结束
12623 未上榜
12624 确定要离开吗？本场竞渡将就此结束，按当前里程发放奖励。
12626 今日竞渡次数已用尽
12627 龙舟竞渡
12629 战斗中无法参加竞渡
12630 本场竞渡已经结束
`);
