import type { Player } from '../../../../sandbox/answers';
import { isNew, pairs } from '../../../../sandbox/player';
import { GOAL } from '../../../../sandbox/progress';
import { sells } from '../../../account/recharge/sandbox';
import { giveOnce, pushChange, serveActivity } from '../../sandbox';
import { allStatesOf, trackGoals } from '../sandbox';

const ID = 10_108;
/** Links to the screens where the tasks are done. */
const CAMPAIGN = 102;
const RECHARGE_JUMP = 1000;

const BUNDLES: [pid: string, price: number, gold: number, icon: string][] = [
  ['r771', 6, 60, 'hd_icon_libao_png'],
  ['r772', 30, 300, 'hd_icon_baoxiang_png'],
  ['r773', 98, 980, 'hd_icon_shouchong_png'],
];

for (const [pid, p, gold] of BUNDLES)
  sells(pid, {
    n: '军令',
    p,
    during: ID,
    paid(player) {
      pushChange(player, ID, ({ w }) => ({ w: { ...w, [pid]: 1 } }));
      return [{ k: 1, v: gold }];
    },
  });

const orders = BUNDLES.flatMap(([pid, , , icon], index) => [
  {
    pid,
    icon,
    kind: GOAL.QUICK_CAMPAIGN,
    value: 3,
    linked: CAMPAIGN,
    desc: '快速征战{0}次（<font color="{1}">{2}</font>/{0}）',
    taskId: index * 2 + 1,
  },
  {
    pid,
    icon,
    kind: GOAL.PAYMENT,
    value: 1,
    linked: RECHARGE_JUMP,
    desc: '充值{0}次（<font color="{1}">{2}</font>/{0}）',
    taskId: index * 2 + 2,
  },
]);

trackGoals(
  ID,
  orders.map(({ taskId: id, kind, value }) => ({ id, kind, value })),
  allStatesOf('ms'),
);

/** How many tasks a returning player has completed: those of the first bundle, and one of the second. */
const DONE = 3;

const start = (player: Player) => ({
  // Whether each bundle is unlocked.
  w: isNew(player) ? {} : { r771: 1, r772: 1, r773: 0 },
  vo: Object.fromEntries(orders.map(order => [order.taskId, order])),
  ms: Object.fromEntries(
    orders.map(({ taskId, value }) => {
      const f = Number(!isNew(player) && taskId <= DONE);
      return [taskId, { id: taskId, f, p: f * value }];
    }),
  ),
  // Whether each bundle has been claimed.
  r: { r771: 0, r772: 0, r773: 0 },
});

export const answers = serveActivity(ID, start, {
  6106(activity, { pid }, player) {
    const done = orders.filter(order => order.pid === pid).every(({ taskId }) => activity.ms[taskId].f);
    const claimed = Object.keys(activity.r).filter(id => activity.r[id]);
    const reply = giveOnce({ ...activity, claimed }, 'claimed', pid, done && activity.w[pid] && pairs('1:500'), player);
    return 'state' in reply ? reply : { r: { ...activity.r, [pid]: 1 } };
  },
});
