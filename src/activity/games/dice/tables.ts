import { tabsAt } from '../../../../resource/config/_activity';
import { byId, texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('festivals', {
  id: 10_092,
  name: '行军棋',
  icon: 'hd_icon_chess_png',
  describe:
    '掷骰子，按点数在三十八格的棋盘上前进，停在哪一格就获得哪一格的奖励。\n普通骰的六个点数机会均等；如意骰可自选点数。\n停在倍数格，下一份奖励按倍数发放。\n每走完一圈，棋盘上的奖励重新出现；走满圈数另有圈数奖励。\n活动结束后按圈数排名发放奖励。',
});

/** Numbers of the cells with special types. All others have an ordinary prize. */
const [START, RARE, MULTIPLIERS, EMPTY] = [[1], [5, 12, 20, 27, 34], [9, 17, 24, 31], [15, 28]];
const special = [START, RARE, MULTIPLIERS, EMPTY].flat();
const ORDINARY = Array.from({ length: 38 }, (_, index) => index + 1).filter(cell => !special.includes(cell));

/**
 * Board and rewards: `extreward` by the number of laps, `rank` by place, `award` by place for players with enough laps,
 * and `reward` for all players with a complete lap.
 */
export const richman_base = byId([
  {
    id: 1,
    lattice: [START, ORDINARY, RARE, MULTIPLIERS, EMPTY]
      .map((cells, index) => `${index + 1}:${cells.join(';')}`)
      .join('|'),
    price: '1:30',
    extreward: '2,30202:5;5,30203:1;10,1:500;20,60013:1',
    rank: '1-1,1:3000;30203:5|2-2,1:2000;30203:3|3-3,1:1500;30203:2|4-10,1:800;30202:20|11-50,1:300;30202:10',
    award: '1,40,60013:1|2,30,60014:1|3,30,30203:5|4,20,30102:5',
    reward: '1:300;30202:10;30102:1',
  },
]);

const [DAILY, ALL_TIME] = [1, 2];
/** Links to the board and to the shop. */
const [BOARD, SHOP] = [48_700, 1103];
const mission = (id: number, tabs: number, desc: string, value: number, reward: string, linked: number) => ({
  id,
  ver: 1,
  tabs,
  desc,
  value,
  reward,
  linked: String(linked),
});

export const richman_mission = byId([
  mission(1, DAILY, '每日登录', 1, '45:2', BOARD),
  mission(2, DAILY, '快速征战三次', 3, '45:2', 102),
  mission(3, DAILY, '招募武将两次', 2, '45:3', 900),
  mission(4, DAILY, '委派武将两次', 2, '45:2;2:50000', 101),
  mission(5, DAILY, '升级武将五次', 5, '45:2', 700),
  mission(11, ALL_TIME, '累计走完三圈', 3, '44:1', BOARD),
  mission(12, ALL_TIME, '累计走完十圈', 10, '44:2;30202:5', BOARD),
  mission(13, ALL_TIME, '累计掷骰五十次', 50, '44:2;1:100', BOARD),
  mission(14, ALL_TIME, '累计消耗一千元宝', 1000, '44:3', SHOP),
]);

export const i18n_local = texts(`
16500 名
16501 第{0}名
16502 第{0}至{1}名
16503 名次
16504 奖励
16505 圈数
16506 达标奖励
16507 走满{2}圈 ×{1}
16508 我的排名：{0}
16509 我的圈数：{0}
16510 达标奖励需走满圈数
16511 排行
16512 排名奖励
16513 任务
16514 {0}（{1}/{2}）
16515 每日任务
16516 活动任务
16517 每日零点重置
16518 骰子不够，花费{0}{1}补足并掷出？
16520 活动结束时，走过至少一圈的玩家都可获得
16521 选择点数
16522 确定
16523 点击前进（{0}）
16524 玩家
16525 未上榜
16526 领取
16527 跳过动画
16528 连掷十次
16529 已走<font color="#FFE39A">{0}</font>圈
16530 {0}圈
16531 棋子正在前进
16532 行军棋规则
16533 行军棋
16535 返回
16536 完赛奖励
16537 点击空白处关闭
16538 单价：
16540 前往
16541 剩余时间：<font color="#FFE08A">{0}</font>
`);
