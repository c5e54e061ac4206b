import { AnimatedSprite, Container } from 'pixi.js';
import { Clip, type ClipData, clock, loadClip, resources, stage } from '../../src/engine';
import { openStage, plainRenderer, tickerOf, ZOOM } from './_stage';

/** Compares frames with 60 animated figures with as many animated sprites of PixiJS. Runs in the page. */
export const name = '60 figures acting at once';
export const limit = 1.2;

const FIGURES = 60;
const SHEETS = ['1001_wj_attack_d', '1002_wj_attack_d', '1003_wj_attack_d', '1004_wj_attack_d'];
/** At this rate every figure changes its picture in every frame. */
const FRAME_RATE = 60;

const placeOf = (index: number) => ({ x: (index % 6) * 110 + 60, y: Math.floor(index / 6) * 120 + 110 });

export async function prepare(): Promise<{ ours: () => void; plain: () => void }> {
  await resources.addManifest('/resource/default.res.json', '/resource/');
  const sheets = (await Promise.all(SHEETS.map(sheet => loadClip(sheet)))) as ClipData[];
  const dataOf = (index: number) => sheets[index % sheets.length]!;
  return { ours: await drawOurs(dataOf), plain: await drawPlain(dataOf) };
}

async function drawOurs(dataOf: (index: number) => ClipData): Promise<() => void> {
  await openStage();
  for (let i = 0; i < FIGURES; i++) {
    stage.addChild(Object.assign(new Clip(dataOf(i)), { ...placeOf(i), frameRate: FRAME_RATE })).play();
  }
  return () => clock.advance(1000 / FRAME_RATE);
}

async function drawPlain(dataOf: (index: number) => ClipData): Promise<() => void> {
  const renderer = await plainRenderer();
  const root = new Container({ scale: ZOOM });
  const figures = Array.from({ length: FIGURES }, (_, index) => {
    const figure = new AnimatedSprite(dataOf(index).frames, false);
    figure.position.copyFrom(placeOf(index));
    figure.play();
    return root.addChild(figure);
  });
  const tick = tickerOf(figures);
  return () => {
    tick();
    renderer.render(root);
  };
}
