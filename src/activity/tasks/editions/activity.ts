import { ActivityIds } from '../../../common/activity/ActivityConst';
import { ActivityUtil } from '../../../common/activity/ActivityUtil';
import { isOver } from '../../../common/activity/ActivityVo';
import { Activity, type DataOf, isFirstLoginToday, rewardClaim, seenReport } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import { patchMap, replace } from '../../../core/merge';
import { by } from '../../../ui';
import { type Task, type Tasks, taskState } from '../../framework/tasks';
import { TaskList } from '../TaskList';

interface GiftInfo {
  /** Picture of the title. */
  title: string;
  name: string;
  desc: string;
  /** Text in the form "item:count". */
  price: string;
  reward: string;
  /** How many times the gift can be bought. */
  limit: number;
  /** Target of the link to the mission that unlocks the gift. */
  linked: number | string;
}

const mergedTasks = () => mergedFrom({} as Tasks, { ms: replace, ums: patchMap });

const GIFTS = {
  ms: mergedTasks(),
  vo: {} as Record<string, GiftInfo>,
  /** How many times each gift has been bought. */
  bn: mergedFrom({} as Record<string, number>, { bn: replace, ubn: patchMap }),
  /** 1 for each new gift, by id. */
  reds: {} as Record<string, number>,
};

type Gifts = DataOf<typeof GIFTS>;

export interface Gift extends GiftInfo {
  id: number;
  unlocked: boolean;
  left: number;
  isNew: boolean;
}

export const giftsOf = ({ ms, vo, bn, reds }: Gifts): Gift[] =>
  Object.entries(vo)
    .filter(([id]) => ms[id])
    .map(([id, info]) => ({
      ...info,
      id: Number(id),
      unlocked: Boolean(ms[id]!.f),
      isNew: reds[id] === 1,
      left: Math.max(0, info.limit - (bn[id] ?? 0)),
    }))
    .sort(
      by(
        ({ left }) => Number(!left),
        ({ id }) => id,
      ),
    );

export const anyNew = (data: Gifts): boolean => !isOver(data) && Object.values(data.reds).includes(1);
const anyToBuy = (data: Gifts): boolean =>
  !isOver(data) && giftsOf(data).some(({ unlocked, left }) => unlocked && left > 0);

/** Message types: claim, buy, and mark new gifts as seen. */
type Types = readonly [claim: number, buy: number, seen: number];

interface EditionRules<T extends Types> {
  /** Ids of the activities for the missions and for the gifts. */
  ids: [number, number];
  fields: [string, string];
  events: [string, string];
  types: T;
  ctrl: number;
  jumps?: [number, number];
  /** Whether refusals and delays are hidden from the player. */
  silent?: boolean;
  /** Whether the gifts have a red dot. On the first login of a day, the missions show it too. */
  red: (data: Gifts) => boolean;
  /** Whether the missions stop showing the dot of the gifts when the player has opened the gifts. */
  giftDotUntilSeen?: boolean;
}

/** Creates an edition: missions that unlock gifts, which the player buys with items. */
function edition<const T extends Types>(rules: EditionRules<T>) {
  const { ids, fields, events, types, ctrl, jumps, silent, red, giftDotUntilSeen } = rules;
  const [claim, buy, seen] = types;
  const gifts = new Activity({
    id: ids[1],
    field: fields[1],
    event: event(events[1]),
    ...(jumps && { jumps: { [jumps[1]]: [] } }),
    data: GIFTS,
    red,
    requests: {
      bugGift: { type: buy as T[1], body: (taskId: number) => ({ taskId }), lock: 'row', silent },
      /** Marks new gifts as seen. */
      changeRed: seenReport(seen as T[2], { silent }),
    },
  });
  const hasGiftDot = (): boolean =>
    isFirstLoginToday() &&
    !(giftDotUntilSeen && gifts.model.seen) &&
    ActivityUtil.activityCanOpen(ids[1], false) &&
    gifts.model.updateRed() > 0;
  const missions = new TaskList({
    id: ids[0],
    field: fields[0],
    ctrl,
    operations: {
      openMs: (toast?: boolean): unknown => missions.open(toast),
      openGift: (toast?: boolean) => gifts.open(toast),
    },
    event: event(events[0]),
    ...(jumps && { jumps: { [jumps[0]]: [] } }),
    data: { ms: mergedTasks() },
    red: hasGiftDot,
    requests: { getReward: rewardClaim(claim as T[0], 'taskId', { silent }) },
  });
  return { missions, gifts };
}

export type Edition = ReturnType<typeof edition>;

export const firstEdition = edition({
  ids: [ActivityIds.ZovoMs, ActivityIds.ZovoGift],
  fields: ['zovoMs', 'zovoGift'],
  events: ['RAZOVAVED_GETREWARE', 'RAZOVAVED_BUY'],
  types: [2184, 2185, 2265],
  ctrl: 10078,
  jumps: [4508, 4509],
  silent: true,
  red: anyNew,
  giftDotUntilSeen: true,
});

export const secondEdition = edition({
  ids: [ActivityIds.ZovoMsTwo, ActivityIds.ZovoGiftTwo],
  fields: ['zovoMsTwo', 'zovoGiftTwo'],
  events: ['ZOVOTWO_GETREWARE', 'ZOVOTWO_BUY'],
  types: [2199, 2200, 2266],
  ctrl: 10085,
  red: anyToBuy,
});

export const { missions: zovoMs, gifts: zovoGift } = firstEdition;
export const { missions: zovoMsTwo, gifts: zovoGiftTwo } = secondEdition;

/** Id of the mission that also links to the offer for a first payment, and has another text once it is done. */
const RECHARGE_MISSION = 1004;

export interface EditionTask {
  id: number;
  /** Progress of the mission. The tutorial reads it to find one that can be claimed. */
  ms: Task;
  /** Picture of the title. */
  title: string;
  desc: string;
  value: number;
  reward: string;
  /** Text of the button that leads to the task. */
  botton: string;
  linked: number | string;
  /** Whether the row also links to the offer for a first payment. */
  offersFirstPayment: boolean;
  /** Background picture of the row. */
  ground?: string;
  claim: () => unknown;
}

export function missionsOf({ missions }: Edition): EditionTask[] {
  const isFirst = missions === firstEdition.missions;
  return missions
    .rows()
    .map(row => row as unknown as EditionTask)
    .sort(by(({ id }) => id))
    .map(row => {
      const ms = missions.data.ms[row.id]!;
      const [open = '', done = open] = isFirst && row.id === RECHARGE_MISSION ? row.desc.split(';') : [row.desc];
      const offersFirstPayment = isFirst && row.id === RECHARGE_MISSION && !App.UserData.avatar.avatarInfo.r;
      return { ...row, ms, offersFirstPayment, ground: missions.params[1], desc: ms.f ? done : open };
    });
}

export const missionState = ({ ms }: EditionTask) => taskState(ms);
