import { beforeAll, expect, it, vi } from 'vitest';
import { startGame } from '../../sandbox/testing/game';
import { App } from '../core/App';
import { GameEvent } from '../core/EventMgr';
import { LayerManager } from '../core/views/LayerManager';
import { stage } from '../engine';
import { LoginUtil } from '../start/LoginUtil';
import type { GuideHand } from './GuideHand';
import { GuideUtil } from './GuideUtil';

const FRAME_MS = 50;
/** The hand has come to rest. */
const REST_MS = 400;
/** Who sees no hand for so long taps what asks for it. */
const PATIENCE_MS = 4000;
/** Longer than the longest battle without pictures. */
const LOST_MS = 300_000;

const SIZES = [
  [360, 780],
  [768, 1024],
  [1280, 900],
  [720, 1280],
] as const;

const SCENES = [20100, 30200];
const [FIRST, LAST] = [30001, 30018];

let game: Awaited<ReturnType<typeof startGame>>;

const mission = (): number => App.UserData.guide.gm?.id ?? 0;
const hand = () => GuideUtil.GUIDE_HAND as GuideHand | undefined;
const pointing = (): boolean => Boolean(hand()?.visible && hand()!.bg.visible);
const step = (): number => (hand()!.stepconf === -1 ? -1 : (hand()!.stepconf as { step: number }).step);

async function wait(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= FRAME_MS) {
    game.pass(FRAME_MS);
    vi.setSystemTime(Date.now() + FRAME_MS);
    await game.settle();
  }
}

function touch(x: number, y: number): void {
  stage.touches.begin(0, x, y);
  stage.touches.end(0, x, y);
}

/** Something else than the scene is before the player, that goes on with a tap. */
const asksForTap = (): boolean =>
  [LayerManager.Fight, LayerManager.UI_Main, LayerManager.UI_Main_Top, LayerManager.UI_Popup_Top].some(name =>
    App.ViewMgr.viewsIn(LayerManager.getLayer(name)).some(({ viewDesc }) => !SCENES.includes(viewDesc.key)),
  );

/** Only taps where the hand points, or on words that ask for a tap, until somebody stops it. */
async function follow(until: () => boolean, meanwhile: () => Promise<unknown> = async () => {}): Promise<void> {
  for (let lost = 0; !until(); lost += REST_MS) {
    if (lost > LOST_MS) throw new Error(`no way on from mission ${mission()}, step ${step()}`);
    await wait(REST_MS);
    if (pointing()) {
      lost = 0;
      await meanwhile();
      touch(hand()!.x, hand()!.y);
    } else if (lost % PATIENCE_MS === 0 && asksForTap()) touch(stage.width / 2, stage.height / 2);
  }
}

beforeAll(async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  for (const level of ['debug', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  game = await startGame({ isNew: true });
  LoginUtil.accountData = { uid: 'new' } as typeof LoginUtil.accountData;
  LoginUtil.startFullscreenAdaptation(720, 1280, () => App.EventMgr.event(GameEvent.GAME_RESIZE));
  App.EventMgr.event(GameEvent.SCENE_RISES);
  for (const view of [20102, 20101, 20100]) App.ViewMgr.open(view);
  App.EventMgr.event(GameEvent.SCENE_READY);
});

it('leads a new player from the first general to the first boss, on every stage', async () => {
  const errors = vi.spyOn(console, 'error');
  const beside: string[] = [];
  const missions = [FIRST];
  await follow(
    () => mission() > LAST,
    async () => {
      if (missions.at(-1) !== mission()) missions.push(mission());
      for (const [width, height] of SIZES) {
        stage.setScreen(width, height);
        await wait(1500);
        const { x, y } = hand()!;
        // A new level may be celebrated meanwhile.
        if (pointing() ? !hand()!.marks(x, y) : !asksForTap()) beside.push(`step ${step()} at ${width}x${height}`);
      }
    },
  );
  expect(beside).toEqual([]);
  expect(missions.length).toBe(10);
  expect(game.player.record.l).toBeGreaterThan(2);
  expect(errors).not.toHaveBeenCalled();
}, 60_000);
