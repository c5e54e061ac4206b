import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type ActivityRules, isFirstLoginToday } from '../../../common/activity/define';
import { type EventName, event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import type { Request } from '../../../core/requests';
import { Feature, platform } from '../../../start/platform';
import type { PageTurn } from '../../framework/carousel';
import { startedFrom } from '../launch';

/** Events of each activity: after a change (`…REWARD`), and when a page of its pictures turns (`…POINT`). */
export const Act10116Event = {
  Act10116_REWARD: event('TAct10116_GETREWARE'),
  Act10116_POINT: event<PageTurn | undefined>('Act10116_GETHY'),
} as const;

/** `TaskSystemEvent` has events with the same strings, so the lists of daily tasks are redrawn too. */
export const AddMiniEvent = {
  MINI_REWARD: event('TASK_GETREWARE'),
  MINI_POINT: event<PageTurn | undefined>('TASK_GETHY'),
} as const;

export const QQCollectEvent = {
  QQ_COLLECT_REWARD: event('QQ_COLLECT_TASK_GETREWARE'),
  QQ_COLLECT_POINT: event<PageTurn | undefined>('QQ_COLLECT_TASK_GETHY'),
} as const;

/** A place in the host app from which players can start the game, and the activity that rewards them for it. */
interface LaunchSettings<N extends number> {
  /** The host's number for a start from this place. */
  scene: number;
  /** Switch that is on for channels with this reward. */
  feature: number;
  /** Message type of the claim, and whether its refusals stay silent. */
  claim: N;
  silent?: boolean;
  skin: 'Act10116ViewSkin' | 'AddMiniSkin' | 'QQCollectSkin';
  rowSkin: 'Act10116ItemSkin' | 'AddMiniItemSkin' | 'QQCollectItemSkin';
  /** Prefix of the pictures that explain the steps. */
  pictures: string;
  /** Fired when a page of pictures turns. */
  turned: EventName<PageTurn | undefined>;
}

const INITIAL_DATA = { take: false as boolean | number, reward: [] as KV[] };

type Rules = Pick<ActivityRules, 'id' | 'field' | 'ctrl' | 'event'>;

/** A reward for starting the game from a place in the host app where players have added it, such as the favourites. */
export class LaunchReward<N extends number = number> extends Activity<
  typeof INITIAL_DATA,
  { getMiniReward: Request & { type: N } }
> {
  constructor(
    rules: Rules,
    readonly settings: LaunchSettings<N>,
  ) {
    super({
      ...rules,
      data: INITIAL_DATA,
      red: ({ take }) => this.startedFromPlace && !take,
      redUntilSeen: isFirstLoginToday,
      hide: () => !platform.checkFuncON(settings.feature),
      requests: { getMiniReward: { type: settings.claim, body: () => ({}), silent: settings.silent } },
    });
  }

  /** Whether the player started the game from the place that earns the reward. */
  get startedFromPlace(): boolean {
    return startedFrom(this.settings.scene);
  }
}

/** Rewards a start from the device's home screen. */
export const act10116 = new LaunchReward(
  { id: ActivityIds.act10116, field: 'act10116', ctrl: 10148, event: Act10116Event.Act10116_REWARD },
  {
    scene: 1023,
    feature: Feature.homeScreenReward,
    claim: 6121,
    pictures: 'tjzm',
    skin: 'Act10116ViewSkin',
    rowSkin: 'Act10116ItemSkin',
    turned: Act10116Event.Act10116_POINT,
  },
);

/** Rewards a start from the player's list of games. */
export const addMini = new LaunchReward(
  { id: ActivityIds.AddMini, field: 'addMini', ctrl: 10084, event: AddMiniEvent.MINI_REWARD },
  {
    scene: 1089,
    feature: Feature.gamesListReward,
    claim: 2192,
    silent: true,
    pictures: 'tjyy',
    skin: 'AddMiniSkin',
    rowSkin: 'AddMiniItemSkin',
    turned: AddMiniEvent.MINI_POINT,
  },
);

/** Rewards a start from the player's favourites. */
export const qqCollect = new LaunchReward(
  { id: ActivityIds.QQCollect, field: 'qqCollect', ctrl: 10147, event: QQCollectEvent.QQ_COLLECT_REWARD },
  {
    scene: 3003,
    feature: Feature.favouritesReward,
    claim: 6120,
    silent: true,
    pictures: 'scyx',
    skin: 'QQCollectSkin',
    rowSkin: 'QQCollectItemSkin',
    turned: QQCollectEvent.QQ_COLLECT_POINT,
  },
);
