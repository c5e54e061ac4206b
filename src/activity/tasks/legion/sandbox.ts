import { simulate } from '../../../../sandbox/life';
import { grant, isNew, itemChangeListeners, pairs } from '../../../../sandbox/player';
import { actionCounters, GOAL } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { legionOf } from '../../../legion/sandbox';
import { activityOf, mailRankRewards, pushChange, pushProgress, serveActivity } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_018;
const CONTRIBUTION_ITEM = 8;
/** Links to the list of legions, or to the player's own legion. */
const LEGION = '1501;1502';

/** Kinds of tasks. */
const [RANKING, FIGHTS, CONTRIBUTION, LEVEL] = [1, 2, 3, 4];
const FIRST_PLACE_REWARD = '50004:1;30203:3;1:2000';
const TASKS: [kind: number, target: number, reward: string, desc?: string][] = [
  [RANKING, 1, FIRST_PLACE_REWARD],
  [FIGHTS, 1, '2:80000;30201:10', '挑战一次军团副本'],
  [CONTRIBUTION, 200, '30204:5;1:200', '个人贡献达到200'],
  [CONTRIBUTION, 1000, '30203:1;1:500', '个人贡献达到1000'],
  [LEVEL, 5, '30207:3;30102:3', '军团达到5级'],
  [LEVEL, 10, '30208:5;1:1000', '军团达到10级'],
];

const vo = Object.fromEntries(
  TASKS.map(([k, v, reward, desc], index) => {
    const id = index + 1;
    return [id, { taskId: id, id, ver: 1, task: { k, v }, item: pairs(reward), linked: LEGION, desc }];
  }),
);

const EMBLEM = 1002;
/** Legion and progress of a returning player. */
// Id, emblem and its frame, name, chapter with the share of legions that are ahead, fights, contribution, and level.
const OWN_LEGION = { lid: 1, hd: EMBLEM, hb: 5, name: '虎贲营', sp: { k: 12, v: 0.18 }, cr: 1, pe: 320, lv: 6 };

/** Counts the player's legion fights, and the contribution earned for the legion. */
actionCounters.push((player, kind) => {
  if (kind === GOAL.LEGION_FIGHT) pushProgress(player, ID, ({ cr = 0 }) => ({ cr: cr + 1 }));
});
itemChangeListeners.push((player, changed) => {
  const earned = changed.reduce((sum, { k, v }) => (k === CONTRIBUTION_ITEM && v > 0 ? sum + v : sum), 0);
  if (earned) pushProgress(player, ID, ({ pe = 0 }) => ({ pe: pe + earned }));
});

/** Keeps the shown legion equal to the player's own. */
simulate('shown legion', 2000, player => {
  const { leg } = legionOf(player);
  const shown = activityOf(player, ID);
  if (leg && shown && (shown['lid'] !== leg.id || shown['lv'] !== leg.lv))
    pushChange(player, ID, () => ({
      lid: leg.id,
      name: leg.n,
      lv: leg.lv,
      hd: shown['hd'] ?? EMBLEM,
      hb: shown['hb'] ?? 5,
    }));
});

/** Sends the first prize to the members of the best legion, which has no other one ahead of it. */
mailRankRewards(ID, activity_base, `1,${FIRST_PLACE_REWARD}`, ({ sp }) => Number(sp?.v === 0));

export const answers = serveActivity(ID, player => ({ ...(isNew(player) ? {} : OWN_LEGION), rw: [], vo }), {
  2147({ cr = 0, pe = 0, lv = 0, rw }, { task }, player) {
    const { task: wanted, item } = vo[task]!;
    const done = { [FIGHTS]: cr, [CONTRIBUTION]: pe, [LEVEL]: lv }[wanted.k] ?? 0;
    if (done < wanted.v || rw.includes(task)) return CONDITION_NOT_MET;
    return { rw: [...rw, task], ob: grant(player, item) };
  },
});
