import { numbered } from '../../../../resource/config/_rows';
import { heroNamed } from '../../../../resource/config/heroes';
import { roster } from '../../../../sandbox/hero/roster';
import { simulate } from '../../../../sandbox/life';
import { grant, isNew, pairs } from '../../../../sandbox/player';
import { GOAL } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { RECRUITING_JUMP } from '../../../ui/jumps';
import { activityOf, pushChange, serveActivity } from '../../sandbox';
import { allStatesOf, trackGoals } from '../sandbox';

const ID = 10_047;
const BOND = -1;

const RECRUITS: [value: number, reward: string][] = [
  [5, '30101:3;2:50000'],
  [10, '30101:5;30201:20'],
  [20, '30203:1;1:200'],
  [50, '30102:5;30207:3;1:500'],
];
/** Bonds of generals, with the number of members that a returning player has had. */
const FETTERS: [desc: string, members: string, found: number, reward: string][] = [
  ['桃园结义', '刘备 关羽 张飞', 3, '30208:5'],
  ['江东才俊', '孙策 周瑜', 1, '30207:5'],
  ['曹营虎将', '典韦 许褚 张辽 夏侯惇', 1, '50004:1'],
  ['乱世枭雄', '吕布 貂蝉', 0, '1:1000'],
];

const heroes = (names: string) => names.split(' ').map(name => heroNamed(name).id);

const recruits = RECRUITS.map(([value, reward], index) => ({
  taskId: index + 1,
  type: 1,
  desc: `招募武将${value}次`,
  value,
  reward,
  linked: RECRUITING_JUMP,
  button: '前往',
}));
const fetters = FETTERS.map(([desc, members, , reward], index) => ({
  taskId: RECRUITS.length + index + 1,
  type: BOND,
  desc,
  fetters: heroes(members).join(),
  reward,
  linked: RECRUITING_JUMP,
  button: '招募',
}));
const vo = numbered([...recruits, ...fetters]);

trackGoals(
  ID,
  RECRUITS.map(([value], index) => ({ id: index + 1, kind: GOAL.DRAW, value })),
  allStatesOf('ms'),
);

/** A recruited general counts for the bond permanently, even if the player gives the general away. */
simulate('bonds of generals', 2000, player => {
  const th = activityOf(player, ID)?.['th'] ?? {};
  const own = roster(player).map(({ tid }) => tid);
  const found = fetters.map(({ taskId, fetters: members }) => {
    const joined = members
      .split(',')
      .map(Number)
      .filter(id => own.includes(id) && !th[taskId]?.includes(id));
    return [taskId, [...(th[taskId] ?? []), ...joined], joined.length] as const;
  });
  if (found.some(([, , more]) => more)) pushChange(player, ID, () => ({ th: Object.fromEntries(found) }));
});

export const answers = serveActivity(
  ID,
  player => {
    const done = isNew(player) ? 0 : 12;
    const states = RECRUITS.map(([value], index) => ({ id: index + 1, p: done, f: Number(done >= value), r: 0 }));
    const found = FETTERS.map(([, members, count], index) => {
      const own = heroes(members).slice(0, isNew(player) ? 0 : count);
      return [RECRUITS.length + index + 1, own];
    });
    // `th` are the generals found for each bond, and `rw` the bonds whose rewards have been claimed.
    return { vo, ms: numbered(states), th: Object.fromEntries(found), rw: [] };
  },
  {
    2183(activity, { taskId }, player) {
      const { ms, th, rw } = activity;
      const { type, reward, ...task } = vo[taskId]!;
      const members = 'fetters' in task ? task.fetters.split(',') : [];
      if (type !== BOND) {
        if (!ms[taskId].f || ms[taskId].r) return CONDITION_NOT_MET;
        activity.ms = { ...ms, [taskId]: { ...ms[taskId], r: 1 } };
        return { ums: { [taskId]: activity.ms[taskId] }, ob: grant(player, pairs(reward)) };
      }
      if (th[taskId].length < members.length || rw.includes(taskId)) return CONDITION_NOT_MET;
      activity.rw = [...rw, taskId];
      return { urw: taskId, ob: grant(player, pairs(reward)) };
    },
  },
);
