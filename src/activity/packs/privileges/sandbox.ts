import { levelOf, type SystemName } from '../../../../resource/config/unlock';
import type { Player } from '../../../../sandbox/answers';
import { grant, pairs, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { sells } from '../../../account/recharge/sandbox';
import { DAY_S } from '../../../engine/time';
import { pushDesks } from '../../../growth/study/sandbox';
import { pushDraws } from '../../../growth/treasures/sandbox';
import { pushCampaign } from '../../../idle/sandbox';
import { pushTrials } from '../../../modes/factionTrial/sandbox';
import { givePrivilege, Privilege, privilege, runsForever, serveActivity } from '../../sandbox';

const ID = 10_003;
const [WEEK, MONTH] = [7 * DAY_S, 30 * DAY_S];
const PERMANENT = -1;

interface Offer {
  name: string;
  description: string;
  picture: string;
  /** Price in items, or in yuan. */
  cost: { pr: { k: number; v: number } } | { p: number };
  reward: string;
  time: number;
  /** System that the privilege is for. The offer appears when it opens. */
  system?: SystemName;
  /** Informs the module that uses the privilege. */
  tell?: (player: Player) => void;
}

const OFFERS: Record<number, Offer> = {
  [Privilege.SWEEPS]: {
    name: '征战特权',
    description: '免费快速征战+2，资源找回更多',
    picture: 'boots',
    cost: { p: 30 },
    reward: '1:300;30201:20',
    time: MONTH,
    tell: pushCampaign,
  },
  [Privilege.INCOME]: {
    name: '至尊特权',
    description: '征战收益永久提升一成',
    picture: 'crown',
    cost: { p: 98 },
    reward: '1:980;30101:8',
    time: PERMANENT,
  },
  [Privilege.TRIALS]: {
    name: '试炼特权',
    description: '阵营试炼每日可多购买两次',
    picture: 'banner',
    cost: { pr: { k: 1, v: 300 } },
    reward: '2:400000;30101:10',
    time: WEEK,
    system: '阵营试炼',
    tell: pushTrials,
  },
  [Privilege.DESKS]: {
    name: '藏书特权',
    description: '研读兵法可用特权书案',
    picture: 'book',
    cost: { pr: { k: 1, v: 600 } },
    reward: '30230:8;30102:2',
    time: MONTH,
    system: '兵法研读',
    tell: pushDesks,
  },
  [Privilege.TREASURES]: {
    name: '寻访特权',
    description: '用元宝寻访国器享八折',
    picture: 'ding',
    cost: { pr: { k: 1, v: 600 } },
    reward: '72001:6;30221:1',
    time: MONTH,
    system: '国器阁',
    tell: pushDraws,
  },
};

function give(player: Player, id: number): void {
  const { time, tell } = OFFERS[id]!;
  givePrivilege(player, id, time);
  tell?.(player);
}

const vo = Object.fromEntries(
  Object.entries(OFFERS).map(([key, { name: n, description: de, picture, cost, reward, system }]) => {
    const id = Number(key);
    const re = pairs(reward);
    const pid = `r${750 + id}`;
    const lv = system ? levelOf(system) : 1;
    if ('p' in cost)
      sells(pid, {
        n,
        p: cost.p,
        during: ID,
        may: player => !privilege(player, id),
        paid(player) {
          give(player, id);
          return re;
        },
      });
    return [id, { n, de, bt: `item_${picture}_png`, la: '', lv, re, ...('p' in cost ? { pid } : cost) }];
  }),
);

export const answers = serveActivity(
  ID,
  () => ({ vo, gift: {}, red: 1, ...runsForever() }),
  {
    2110(activity, { target }, player) {
      const pack = vo[target];
      if (!pack || !('pr' in pack) || activity['gift'][target]) return CONDITION_NOT_MET;
      if (!take(player, [pack.pr!])) return NOT_ENOUGH;
      give(player, target);
      return { gift: activity['gift'], ob: grant(player, pack.re) };
    },
    2275: () => ({ red: 0 }),
  },
  ({ gift }) => ({
    gift: Object.fromEntries(
      Object.entries<number>(gift)
        .map(([id, time]) => [id, time === PERMANENT ? time : time - DAY_S] as const)
        .filter(([, time]) => time === PERMANENT || time > 0),
    ),
  }),
);
