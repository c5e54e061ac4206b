import { grant, isNew, pairs } from '../../../../sandbox/player';
import { host, paysPlaces } from '../../sandbox';
import { activity_base } from './tables';

/** To the list of legions, or to the own one. */
const LEGION = '1501;1502';
/** There is nothing to claim. */
const NOT_DONE = 1106;

const [BY_PLACE, FIGHTS, POINTS, LEVEL] = [1, 2, 3, 4];
const FOR_THE_FIRST = '50004:1;30203:3;1:2000';
const TASKS: [kind: number, target: number, reward: string, desc?: string][] = [
  [BY_PLACE, 1, FOR_THE_FIRST],
  [FIGHTS, 1, '2:80000;30201:10', '参与一次军团讨伐'],
  [POINTS, 200, '30204:5;1:200', '个人贡献达到200'],
  [POINTS, 1000, '30203:1;1:500', '个人贡献达到1000'],
  [LEVEL, 5, '30302:3;30102:3', '军团达到5级'],
  [LEVEL, 10, '30208:5;1:1000', '军团达到10级'],
];

const vo = Object.fromEntries(
  TASKS.map(([k, v, reward, desc], index) => {
    const id = index + 1;
    return [id, { taskId: id, id, ver: 1, task: { k, v }, item: pairs(reward), linked: LEGION, desc }];
  }),
);

const LEADER = { lid: 1, hd: 1002, hb: 5, name: '虎贲军', sp: { k: 12, v: 0.18 }, cr: 1, pe: 320, lv: 6 };

paysPlaces(10_018, activity_base, `1,${FOR_THE_FIRST}`, ({ sp }) => sp?.k ?? 0);

export const answers = host(10_018, player => ({ ...(isNew(player) ? {} : LEADER), rw: [], vo }), {
  2147({ cr = 0, pe = 0, lv = 0, rw }, { task }, player) {
    const { task: wanted, item } = vo[task]!;
    const done = { [FIGHTS]: cr, [POINTS]: pe, [LEVEL]: lv }[wanted.k] ?? 0;
    if (done < wanted.v || rw.includes(task)) return { state: NOT_DONE };
    return { rw: [...rw, task], ob: grant(player, item) };
  },
});
