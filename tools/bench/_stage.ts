import { type AnimatedSprite, Ticker, WebGLRenderer } from 'pixi.js';
import { host, stage } from '../../src/engine';
import { FRAME_MS } from '../measure';
import './_pictures';

/** The game's stage, and a second one beside it for plain PixiJS. Runs in the page. */

export { FRAME_MS };
/** Small, so that the time is spent on the scene instead of filling pixels, which is the same on both sides. */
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

/** Returns a function that plays a frame of animated sprites, which get the elapsed time from a ticker of PixiJS. */
export function tickerOf(clips: readonly AnimatedSprite[]): () => void {
  const ticker = new Ticker();
  for (const clip of clips) ticker.add(clip.update, clip);
  let time = 0;
  return () => {
    time += FRAME_MS;
    ticker.update(time);
  };
}
