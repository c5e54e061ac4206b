import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf, rewardClaim } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { by, type RewardState } from '../../../ui';
import { canBeTaken, claimState } from '../../framework/tasks';

interface CorpsTask {
  taskId: number;
  /** Kind of task, and its target. */
  task: { k: number; v: number };
  item: KV[];
  /** Targets of the link: for players without a legion, and for members of one. */
  linked?: string;
  desc?: string;
}

/** Kinds of tasks. `RANKING` is a reward for the legion's place in a ranking, which the server grants at the end. */
const [RANKING, FIGHTS, CONTRIBUTION, LEVEL] = [1, 2, 3, 4];

const INITIAL_DATA = {
  /** The shown legion: id, emblem, frame of the emblem, and name. */
  lid: 0,
  hd: 0,
  hb: 0,
  name: '',
  /** Chapter that the legion has reached, and the share of legions that are ahead of it. */
  sp: undefined as { k: number | string; v: number } | undefined,
  /** The player's legion fights and contribution, and the legion's level. */
  cr: 0,
  pe: 0,
  lv: 0,
  /** Tasks whose rewards have been claimed. */
  rw: [] as number[],
  vo: {} as Record<string, CorpsTask>,
};

type Corps = DataOf<typeof INITIAL_DATA>;

export interface CorpsTaskRow extends CorpsTask {
  isRanking: boolean;
  state: RewardState;
  done: number;
  wanted: number;
}

function rowOf({ cr, pe, lv, rw }: Corps, info: CorpsTask): CorpsTaskRow {
  const { k: kind, v: target } = info.task;
  const isRanking = kind === RANKING;
  const done = { [FIGHTS]: cr, [CONTRIBUTION]: pe, [LEVEL]: lv }[kind] ?? 0;
  const wanted = kind === FIGHTS ? 1 : target;
  const taken = !isRanking && rw.includes(info.taskId);
  return { ...info, isRanking, done, wanted, state: claimState(!isRanking && done >= wanted, taken) };
}

const rowsOf = (data: Corps): CorpsTaskRow[] =>
  Object.values(data.vo)
    .map(info => rowOf(data, info))
    .sort(
      by(
        ({ isRanking }) => Number(!isRanking),
        ({ state }) => state,
      ),
    );

/** Tasks for the members during a competition of legions. */
export const corps = new Activity({
  id: ActivityIds.Corps,
  field: 'corps',
  ctrl: 10041,
  jumps: { 2900: [] },
  event: event('CORPS_UPDATE'),
  data: INITIAL_DATA,
  red: (data): boolean => rowsOf(data).some(canBeTaken),
  requests: { corpsGetRewardReq: rewardClaim(2147, 'task') },
});

export const corpsTasks = (): CorpsTaskRow[] => rowsOf(corps.data);

export const inLegion = (): boolean => Boolean(App.UserData.find('unio')?.getLegion()?.id);
