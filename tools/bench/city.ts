import { type AnimatedSprite, Container } from 'pixi.js';
import { App } from '../../src/core/App';
import { clock, type Display } from '../../src/engine';
import '../../src/engine/register';
import type { Sides } from '../measure';
import { cityModules } from './_city';
import { enter, startGame } from './_game';
import { plainOf, remember } from './_plain';
import { FRAME_MS, plainRenderer, SIZE, tickerOf, ZOOM } from './_stage';

/** Compares the city and its animations with the same picture made of plain PixiJS objects. Runs in the page. */
export const name = 'a frame of the city';
export const limit = 1.2;

/** Id of the view. */
const CITY = 20100;
/** Approximate time in which clouds and birds cross the sky. */
const FLIGHT_MS = 30_000;
/** Time for all effects to load. */
const SETTLE_MS = 4000;
/** Time until the last bird flies. The copy moves only what has moved by then. */
const FLOWN_MS = 12_000;

async function openCity(): Promise<Display> {
  await startGame(ZOOM);
  enter(cityModules);
  const view = App.ViewMgr.open(CITY)!;
  await new Promise(settled => setTimeout(settled, SETTLE_MS));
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
