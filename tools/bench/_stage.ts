import { type AnimatedSprite, Ticker, WebGLRenderer } from 'pixi.js';
import { host, stage } from '../../src/engine';
import { FRAME_MS } from '../measure';
import './_pictures';

/** Runs in the page: the game's stage, and beside it one for PixiJS alone. */

export { FRAME_MS };
/** Small, so that time goes to the scene and not into filling pixels, which is the same for both. */
export const ZOOM = 0.1;
export const SIZE = { width: 720 * ZOOM, height: 1280 * ZOOM };

export async function openStage(zoom = ZOOM): Promise<void> {
  const game = document.body.appendChild(document.createElement('div'));
  game.id = 'game';
  game.style.cssText = `width: ${720 * zoom}px; height: ${1280 * zoom}px`;
  await stage.start(host.createCanvas());
}

export async function plainRenderer(): Promise<WebGLRenderer> {
  const renderer = new WebGLRenderer();
  await renderer.init({ ...SIZE, backgroundAlpha: 0, antialias: false });
  document.body.appendChild(renderer.canvas as HTMLCanvasElement);
  return renderer;
}

/** Plays sprites as PixiJS does it: its ticker tells each of them how much time has passed. Answers what plays one frame. */
export function tickerOf(clips: readonly AnimatedSprite[]): () => void {
  const ticker = new Ticker();
  for (const clip of clips) ticker.add(clip.update, clip);
  let time = 0;
  return () => {
    time += FRAME_MS;
    ticker.update(time);
  };
}
