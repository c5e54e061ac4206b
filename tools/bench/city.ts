import { type AnimatedSprite, Container } from 'pixi.js';
import { App } from '../../src/core/App';
import { clock, type Display } from '../../src/engine';
import '../../src/engine/register';
import type { Sides } from '../measure';
import { cityModules } from './_city';
import { enter, startGame } from './_game';
import { plainOf, remember, waitForClips } from './_plain';
import { FRAME_MS, plainRenderer, SIZE, tickerOf, ZOOM } from './_stage';

/** Compares the city and its animations with the same picture made of plain PixiJS objects. Runs in the page. */
export const name = 'a frame of the city';
export const limit = 1.2;
/** The first frame after a pause takes as long as twenty others, so few frames would mostly measure that one. */
export const calls = 300;
/** The browser optimises the city's code step by step. Earlier rounds take up to half as long again. */
export const warmUp = 90;

/** Id of the view. */
const CITY = 20100;
/** Approximate time in which clouds and birds cross the sky. */
const FLIGHT_MS = 30_000;
/** Number of animated decorations. */
const CLIPS = 12;
/** Time until the last bird flies. The copy moves only what has moved by then. */
const FLOWN_MS = 12_000;

async function openCity(): Promise<Display> {
  await startGame(ZOOM);
  enter(cityModules);
  const view = App.ViewMgr.open(CITY)!;
  await waitForClips(view, CLIPS);
  clock.advance(FRAME_MS);
  return view;
}

export async function prepare(): Promise<Sides> {
  const view = await openCity();
  remember(view);
  for (let ms = 0; ms < FLOWN_MS; ms += FRAME_MS) clock.advance(FRAME_MS);
  const clips: AnimatedSprite[] = [];
  const moving: Container[] = [];
  const root = new Container({ scale: ZOOM });
  root.addChild(plainOf(view, clips, moving));
  const renderer = await plainRenderer();
  let share = 0;
  const tick = tickerOf(clips);
  return {
    ours: () => clock.advance(FRAME_MS),
    plain() {
      tick();
      share = (share + FRAME_MS / FLIGHT_MS) % 1;
      for (const one of moving) one.position.set(share * SIZE.width, share * SIZE.height);
      renderer.render(root);
    },
  };
}
