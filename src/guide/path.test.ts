import { beforeAll, expect, it } from 'vitest';
import { grant } from '../../sandbox/player';
import {
  asksForTap,
  changePlaces,
  hand,
  LAST_MISSION,
  mission,
  startNewcomer,
  type TutorialGame,
} from '../../testing/newcomer';
import { App } from '../core/App';
import { stage } from '../engine';
import { GuideConfig } from './GuideConfig';
import type { GuideMission } from './GuideMission';
import { GuideUtil } from './GuideUtil';

/** Time after which the hand has stopped moving. */
const REST_MS = 400;
/** If no hand appears for this long, the player taps on a text that asks for it. */
const PATIENCE_MS = 4000;
/** Time without progress after which the test fails. It is longer than any battle without pictures. */
const LOST_MS = 300_000;

const SIZES = [
  [360, 780],
  [768, 1024],
  [1280, 900],
  [720, 1280],
] as const;

const REWARD_VIEW = 47202;
const NEW_GENERAL_VIEW = 30301;
const TAVERN = 30306;
/** How long a slow player looks at a screen. */
const SLOW_PLAYER_MS = 12_000;

let game: TutorialGame;

const pointing = (): boolean => Boolean(hand()?.visible && hand()!.bg.visible);
const step = (): number => (hand()!.stepconf === -1 ? -1 : (hand()!.stepconf as { step: number }).step);

/** Whether the game gives the player time: for a new general, or for a change of the line-up. */
const asksForTime = (): boolean => App.ViewMgr.isOpen(NEW_GENERAL_VIEW) || GuideUtil.step72Judege(false);

/** Taps only where the hand points, or on texts that ask for a tap, until the condition is true. */
async function follow(until: () => boolean, meanwhile: () => Promise<unknown> = async () => {}): Promise<void> {
  const waitedFor = new Set<number>();
  for (let stuckMs = 0; !until(); stuckMs += REST_MS) {
    if (stuckMs > LOST_MS) throw new Error(`stuck at mission ${mission()}, step ${step()}`);
    await game.wait(REST_MS);
    if (pointing()) {
      stuckMs = 0;
      await meanwhile();
      await game.touch(hand()!);
    } else if (asksForTime() && !waitedFor.has(step())) {
      waitedFor.add(step());
      await game.wait(SLOW_PLAYER_MS);
      expect(asksForTime()).toBe(true);
    } else if (GuideUtil.step72Judege(false)) changePlaces();
    else if (stuckMs % PATIENCE_MS === 0 && asksForTap()) await game.touch({ x: stage.width / 2, y: stage.height / 2 });
  }
}

/** Disturbances by step. Each happens once, when the hand points at the target. */
const TROUBLE: Record<number, () => unknown> = {
  // The player closes the window with the target.
  2: () => App.ViewMgr.close(30300),
  // The game loses its connection and reconnects.
  9: () => game.reconnect(),
  // The player leaves the line-up.
  13: () => App.ViewMgr.close(10024),
  // A level-up is shown.
  24: () => grant(game.player, [{ k: 3, v: 1000 }]),
  // A hasty tap opens a shop over the target.
  67: () => App.ViewMgr.open(30303),
  // The draw is refused, so no general appears.
  46: async () => {
    game.refuse(2651, 1106);
    await game.touch(hand()!);
    await game.wait(1000);
    game.refuse(2651, 0);
  },
  // The player opens the map of chapters, and leaves it open.
  107: async () => {
    App.ViewMgr.open(30204);
    await game.wait(SLOW_PLAYER_MS);
    expect(App.ViewMgr.isOpen(30204)).toBe(false);
  },
  // The server empties the carriage, but the connection is lost before its reply arrives.
  76: async () => {
    const { push } = game.player;
    game.player.push = () => {};
    await game.touch(hand()!);
    await game.wait(1000);
    game.player.push = push;
    await game.reconnect();
  },
};

beforeAll(async () => {
  game = await startNewcomer();
});

/** Returns all steps on all sizes of the stage. The test removes those whose hand was seen on its target. */
const unseen = (): Set<string> => {
  const steps = Object.values(GuideConfig.step).filter(
    ({ missionid, fingerid, hide }) => missionid && fingerid && !hide,
  );
  return new Set([-1, ...steps.map(({ step }) => step)].flatMap(id => SIZES.map(size => `step ${id} at ${size}`)));
};

async function tryScreenSizes(left: Set<string>): Promise<void> {
  for (const size of SIZES) {
    stage.setScreen(size[0], size[1]);
    await game.wait(1500);
    const { x, y } = hand()!;
    if (pointing() && hand()!.isOnTarget(x, y)) left.delete(`step ${step()} at ${size}`);
  }
}

it('leads a new player from the first general to the first boss, on every stage size, despite disturbances', async () => {
  const left = unseen();
  const troubles = new Map(Object.entries(TROUBLE));
  await follow(
    () => mission() > LAST_MISSION && !App.ViewMgr.isOpen(REWARD_VIEW),
    async () => {
      await tryScreenSizes(left);
      const trouble = troubles.get(String(step()));
      troubles.delete(String(step()));
      await trouble?.();
    },
  );
  expect([...left, ...troubles.keys()]).toEqual([]);
  expect(game.player.record.l).toBeGreaterThan(2);
  // From here on there is no hand, and the panel leads to the task. The player has the tickets for it.
  const panel = GuideUtil.NAVIGATION_MISSION_VIEW as GuideMission;
  await game.tap(panel.grpClick);
  for (const button of ['btnLowFree', 'btnHighFree']) {
    await game.tap(game.view(TAVERN)[button]);
    App.ViewMgr.close(NEW_GENERAL_VIEW);
  }
  expect(App.UserData.guide.gm).toMatchObject({ id: 30019, f: 1 });
});
