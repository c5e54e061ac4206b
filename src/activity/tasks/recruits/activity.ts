import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf, rewardClaim } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import { patchMap, replace } from '../../../core/merge';
import { by, type Claimable } from '../../../ui';
import { canBeTaken, claimState, type Tasks } from '../../framework/tasks';

interface TaskInfo {
  taskId: number;
  /** `BOND`, or any other number for tasks that count recruited generals. */
  type: number;
  desc: string;
  reward: string;
  linked: number | string;
  /** Text of the button that leads to the task. */
  button: string;
  value?: number;
  /** Generals that form a bond, by their item ids. */
  fetters?: string;
}

const BOND = -1;

const INITIAL_DATA = {
  vo: {} as Record<string, TaskInfo>,
  ms: mergedFrom({} as Tasks, { ms: replace, ums: patchMap }),
  /** Which generals of a bond the player has had, by task. */
  th: {} as Record<string, number[]>,
  /** Bond tasks whose rewards have been claimed. */
  rw: mergedFrom([] as number[], { rw: replace, urw: (old, id) => [...old, id] }),
};

type Recruiting = DataOf<typeof INITIAL_DATA>;

export interface RecruitTask extends Claimable {
  taskid: number;
  button: string;
  /** Generals of a bond, and whether the player has had each of them. */
  members: { k: number; isTarget: boolean }[];
}

function taskOf({ ms, th, rw }: Recruiting, key: string, info: TaskInfo): RecruitTask {
  const id = Number(key);
  const { desc, reward, linked, button, type, value = 0, fetters = '' } = info;
  const found = th[key] ?? [];
  const members = fetters
    .split(',')
    .filter(Boolean)
    .map(member => ({ k: Number(member), isTarget: found.includes(Number(member)) }));
  const { p = 0, r = 0 } = ms[key] ?? {};
  const [done, wanted, taken] = type === BOND ? [found.length, members.length, rw.includes(id)] : [p, value, r];
  return {
    id,
    taskid: id,
    words: desc,
    reward,
    linked,
    button,
    members,
    done,
    wanted,
    state: claimState(done >= wanted, taken),
    claim: () => recruitGift.claim(id),
  };
}

const tasksOf = (data: Recruiting, kind: 'recruits' | 'bonds'): RecruitTask[] =>
  Object.entries(data.vo)
    .filter(([, { type }]) => (type === BOND) === (kind === 'bonds'))
    .map(([key, info]) => taskOf(data, key, info))
    .sort(
      by(
        ({ state }) => state,
        ({ id }) => id,
      ),
    );

/** Rewards for recruiting generals, and for completing their bonds. */
export const recruitGift = new Activity({
  id: ActivityIds.RecruitGift,
  field: 'recruitGift',
  ctrl: 10079,
  jumps: { 4507: [0], 4510: [1] },
  event: event('RECRUITGIFT_GET_REWARD'),
  data: INITIAL_DATA,
  red: (data): boolean => [...tasksOf(data, 'recruits'), ...tasksOf(data, 'bonds')].some(canBeTaken),
  requests: { recruitGiftGetRewardReq: rewardClaim(2183, 'taskId') },
});

export const recruitTasks = (): RecruitTask[] => tasksOf(recruitGift.data, 'recruits');
export const fetterTasks = (): RecruitTask[] => tasksOf(recruitGift.data, 'bonds');
