import { type FightCall, type FightResult, playFight, prepareFight } from '../../battle/flow';
import { ActivityUtil, GROUP_WINDOW } from '../../common/activity/ActivityUtil';
import type { AnyActivity } from '../../common/activity/define';
import { App } from '../../core/App';
import type { Scope } from '../../core/scope';

/** Options for the end of a fight. */
type Ending = Pick<FightResult, 'extras' | 'after'>;

/** A reply with a fight. */
type Fought = Partial<Pick<FightResult, 'fr' | 'ob'>>;

/** Returns a request for a demonstration fight. */
export const demoFight = <N extends number>(type: N) => ({
  type,
  body: () => ({}),
  gains: false as const,
  record: (reply: Fought) => reply,
});

/** Plays a fight from an activity's reply, and then returns to the activity's screen. */
export function watchFight(activity: AnyActivity, { fr, ob }: Fought, ending: Ending = {}): void {
  const screen = ActivityUtil.getActivityView(activity.rules.id);
  const window = screen && !screen.tab ? screen.viewId : GROUP_WINDOW;
  if (fr) playFight({ fr, ob, closes: [window], after: () => activity.open(false), ...ending });
}

/** Plays a demonstration fight, unless the player has moved on meanwhile. */
export const playDemoFight = (
  scope: Scope,
  activity: AnyActivity,
  fight: Promise<Fought | undefined>,
  ending?: Ending,
): void => scope.wait(fight, reply => reply && !App.ViewMgr.isReplyLate && watchFight(activity, reply, ending));

interface LineUpOptions extends Pick<FightCall, 'isAvailable'> {
  type: number;
  /** Id of the enemies' line-up in the tables. */
  group: number;
  /** Popups to close, besides the shared window. */
  closes?: number[];
  back: () => void;
  /** Sends the request for the fight. `hids` are the ids of the chosen generals. */
  send: (hids: string) => unknown;
}

/** Opens the line-up for a fight of an activity that is a tab. */
export const lineUpFor = ({ type, group, closes = [], send, ...more }: LineUpOptions): void =>
  prepareFight({
    enemy: { group },
    lineUpOptions: { type },
    closes: [...closes, GROUP_WINDOW],
    send: hids => void send(hids),
    ...more,
  });

type RankAndDamage = [place?: number, harm?: number];

/** Returns the change of a player's place and damage on a damage ranking. Places below 1 mean that there is none. */
export const rankChange = (
  [oldRank = 0, oldDamage = 0]: RankAndDamage,
  [newRank = 0, newDamage = 0]: RankAndDamage,
) => ({
  startRank: Math.max(0, oldRank),
  endRank: Math.max(0, newRank),
  startHarm: oldDamage,
  endHarm: newDamage,
});
