import { type AnimatedSprite, Container } from 'pixi.js';
import { App } from '../../src/core/App';
import { clock, type Display } from '../../src/engine';
import '../../src/engine/register';
import type { Sides } from '../measure';
import { cityModules } from './_city';
import { enter, startGame } from './_game';
import { clipsIn, plainOf, remember } from './_plain';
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
/** Number of animated decorations. Without all of them, the copy would be simpler than the city. */
const CLIPS = 12;
/** How long to wait until they have loaded. */
const TIMEOUT_MS = 60_000;
const CHECK_INTERVAL_MS = 200;
/** Time until the last bird flies. The copy moves only what has moved by then. */
const FLOWN_MS = 12_000;

async function openCity(): Promise<Display> {
  await startGame(ZOOM);
  enter(cityModules);
  const view = App.ViewMgr.open(CITY)!;
  for (let waited = 0; clipsIn(view) < CLIPS; waited += CHECK_INTERVAL_MS) {
    if (waited > TIMEOUT_MS) throw new Error(`only ${clipsIn(view)} decorations have loaded`);
    await new Promise(settled => setTimeout(settled, CHECK_INTERVAL_MS));
  }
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
