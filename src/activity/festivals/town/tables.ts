import { tabsAt } from '../../../../resource/config/_activity';
import { byId, texts } from '../../../../resource/config/_rows';
import { SIGN_IN_JUMP } from '../../../ui/jumps';

export const activity_base = tabsAt('festivals', {
  id: 10_087,
  level: 1,
  name: '共筑新城',
  icon: 'hd_icon_castle_png',
  place: 8,
  scene: 'dawn_street_castle',
  describe:
    '全服主公同心协力，从一片荒野筑起一座雄城。\n投入青砖与良木即可建设，两者有其一便可动工；建设可得筑城币，在商店兑换珍宝。\n城池升级时，全服主公均可通过邮件领取奖励。\n活动结束后，按城池在各服中的排名发放奖励。',
  /** Currencies of the store. */
  otherparam: '2;38',
});

const VERSION = 1;

export const glory_manage = {
  [VERSION]: {
    build: '39:10;40:10',
    rank:
      '1-1,1:1500;30203:5;30102:10|2-2,1:1200;30203:4;30102:8|3-3,1:1000;30203:3;30102:6|' +
      '4-5,1:700;30203:2;30102:4|6-10,1:400;30203:1;30102:2|11-20,1:200;30102:1',
    personal: [
      [20, '1:30;38:20'],
      [60, '2:50000;30101:2'],
      [120, '1:60;30202:5'],
      [200, '30102:1;38:60'],
      [320, '1:100;30203:1'],
      [500, '30102:2;30202:20'],
      [800, '1:200;30203:2'],
      [1200, '30102:5;30203:3;1:300'],
    ]
      .map(stage => stage.join())
      .join('|'),
  },
};

/** Needed progress and reward of each level. A server needs several days to build the town. */
const LEVELS: [exp: number, reward: string][] = [
  [1000, ''],
  [1400, '2:50000;39:5;40:5'],
  [2000, '1:50;30201:20'],
  [2400, '30101:2;39:10;40:10'],
  [3000, '1:80;30202:5'],
  [3600, '30102:1;2:100000'],
  [4400, '1:100;30202:10'],
  [5200, '30102:2;30205:20'],
  [6000, '1:150;30203:1'],
  [-1, '1:300;30203:2;30102:3'],
];

export const glory_city = byId(
  LEVELS.map(([exp, reward], index) => ({
    id: index + 1,
    ver: VERSION,
    level: index + 1,
    exp,
    image: `town_${index + 1}_jpg`,
    reward,
  })),
);

const [DAILY, EVENT] = [1, 2];

/** Tasks. Each `kind` is one of the kinds of daily tasks, and the mock server counts them. */
const TASKS: [kind: number, tabs: number, value: number, reward: string, desc: string, linked: number][] = [
  [1, DAILY, 1, '39:10;40:10', '每日登录{1}次', 100],
  [5, DAILY, 5, '39:10;2:20000', '挑战征战关卡{1}次', 100],
  [3, DAILY, 3, '40:10;2:20000', '招募武将{1}次', 900],
  [13, DAILY, 3, '39:15;40:5', '比武场挑战{1}次', 2100],
  [14, DAILY, 2, '39:5;40:15', '完成日常副本{1}次', 1900],
  [16, DAILY, 200, '39:20;40:20', '消耗{1}元宝', 1103],
  [1, EVENT, 3, '39:30;40:30', '累计登录{1}天', SIGN_IN_JUMP],
  [5, EVENT, 30, '39:40;30201:10', '累计挑战征战关卡{1}次', 100],
  [3, EVENT, 20, '40:40;30101:2', '累计招募武将{1}次', 900],
  [10, EVENT, 5, '39:25;40:25', '累计军团捐献{1}次', 1505],
  [17, EVENT, 20, '39:20;40:20', '累计赠送友情信物{1}次', 1300],
  [16, EVENT, 2000, '39:80;40:80;30102:1', '累计消耗{1}元宝', 1103],
];

export const glory_mission = byId(
  TASKS.map(([, tabs, value, reward, desc, linked], index) => ({
    id: index + 1,
    ver: VERSION,
    tabs,
    value,
    reward,
    desc,
    linked,
  })),
);
export const kindOf = (id: number): number => TASKS[id - 1]![0];

export const rank_rank = byId([
  { id: 37, name: '筑城榜', sort: '', refreshInterval: 60, rankingnum: 20 },
  { id: 38, name: '功勋榜', sort: '', refreshInterval: 60, rankingnum: 50 },
]);

export const i18n_local = texts(`
17600 建设
17601 <u>功勋榜</u>
17603 本城排名　<font color="#7A4418">{0}</font>
17604 我的功勋　<font color="#7A4418">{0}</font>
17608 功勋奖励
17609 城池等级
17610 全服奖励
17611 升级奖励
17612 城池升级后，奖励通过邮件发给本服所有主公
17613 城池名次
17614 名次奖励
17616 城池排名
17617 名次奖励
17620 剩余 {0}
17621 前往
17622 领取
17623 个人功勋达到{0}
17624 功勋榜
17625 名次
17626 主公
17627 等级
17628 功勋
17631 {0}级
17632 第{0}名
17633 第{0}-{1}名
17634 共筑新城
17635 建设
17636 任务
17637 商店
17638 限购 {0}/{1}
17639 <font color="#AD1800">限购 {0}/{1}</font>
17640 <font color="#3F8000">{0}</font>/{1}
17641 <font color="#AD1800">{0}</font>/{1}
17642 <font color="#3F8000">{0}</font>/{1}
17643 <font color="#AD1800">{0}</font>/{1}
17644 未上榜
17645 每次{0}
17646 我的功勋：{0}
17647 本城排名：{0}
17648 等级：{0}
17649 建设值：{0}
17650 名次
17651 城池
17652 等级
17653 建设值
17654 {0}级
17655 本城当前排名：<font color="#3F8000">{0}</font>
17656 城池排名
17657 <font color="#7A4418">{0}</font>投入{1}、{2}
17658 <font color="#7A4418">{0}</font>投入{1}
17660 添砖加瓦，新城又近一步
17662 未达成
`);
