import type { Answers } from '../../../../sandbox/answers';
import { any, grant, pairs, take } from '../../../../sandbox/player';
import { host } from '../../sandbox';
import { door_information, door_manage, door_mission } from './tables';

const [SHORT, NOT_OPEN] = [1102, 1106];
const [ticket = 0] = door_manage[1]!.frequency.split(';').map(Number);
const [pass = '', price = ''] = door_manage[1]!.price.split(',');
const TOP = Object.keys(door_information).length;
const DAY_MS = 86_400_000;
/** By how many floors an unknown door leads up or down. */
const LEAPS = [1, 1, 2, 2, 3, 1, -1, -1, -2, -1];

const m = () =>
  Object.fromEntries(
    Object.values(door_mission).map(({ id, value, tabs }, index) => {
      const p = index % 3 === 0 ? value : Math.floor(value / 2);
      return [id, { id, p, f: Number(p >= value), r: 0, cd: (tabs === 1 ? 0.4 : 3) * DAY_MS }];
    }),
  );

export const stock = { [ticket]: 6, [Number(pass)]: 3 };

export const answers: Answers = host(10_097, () => ({ t: 0, m: m() }), {
  2288({ t }, { target }, player) {
    const floor = door_information[target];
    if (t || !floor?.switch) return { state: NOT_OPEN };
    const [needed] = pairs(floor.admission);
    const missing = Math.max(0, (needed?.v ?? 0) - (player.holdings.get(Number(pass)) ?? 0));
    const cost = [
      { k: ticket, v: 1 },
      ...(needed ? [{ k: needed.k, v: needed.v - missing }] : []),
      ...pairs(price).map(({ k, v }) => ({ k, v: v * missing })),
    ];
    return take(player, cost) ? { t: target } : { state: SHORT };
  },
  2289({ t }, { ty }, player) {
    if (!t) return { state: NOT_OPEN };
    if (ty) return { t: Math.min(TOP, Math.max(1, t + any(LEAPS))) };
    return { t: 0, ob: grant(player, pairs(door_information[t]!.reward)) };
  },
  2290(activity, { taskId }, player) {
    const task = activity['m'][taskId];
    if (!task?.f || task.r) return { state: NOT_OPEN };
    const done = { [taskId]: { ...task, r: 1 } };
    activity['m'] = { ...activity['m'], ...done };
    return { ob: grant(player, pairs(door_mission[taskId]!.reward)), news: { sm: done } };
  },
});
