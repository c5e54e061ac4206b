import { Container, Sprite } from 'pixi.js';
import { clock, Group, resources, Scroller, skins, stage } from '../../src/engine';
import '../../src/engine/register';
import { Scope } from '../../src/core/scope';
import { CellBoard } from '../../src/modes/shared/board/Board';
import { tileOf } from '../../src/modes/shared/board/Tile';
import type { Sides } from '../measure';
import { FRAME_MS, openStage, plainRenderer, ZOOM } from './_stage';

/** Scrolls a board of 40 by 40 cells, compared with the same cells as sprites in plain PixiJS. Runs in the page. */
export const name = 'a board of 40 by 40 cells scrolled';
export const drawnLimit = 1.2;
export const limit = 1.2;

const SIDE = 40;
const CELL = 72;
const SIZE = { width: 720, height: 1280 };
/** Pixels per frame of a fast scroll. */
const STEP = 20;
/** Maximum scroll position. */
const DEPTH = SIDE * CELL - SIZE.height;
const GROUNDS = ['open', 'trodden', 'wall', 'hidden'] as const;
const THING = 'prop_chest_png';

const cells = Array.from({ length: SIDE * SIDE }, (_, index) => {
  const [row, column] = [Math.floor(index / SIDE), index % SIDE];
  const ground = GROUNDS[(row * 7 + column * 3) % GROUNDS.length]!;
  const thing = (row + column) % 5 ? '' : THING;
  return { name: `${row}_${column}`, x: column * CELL, y: row * CELL, ground, thing };
});

/** Returns the scroll position in a frame: down and up again, and sideways at the same time. */
const placeAt = (frame: number) => {
  const way = (frame * STEP) % (2 * DEPTH);
  const y = way < DEPTH ? way : 2 * DEPTH - way;
  return { x: y / 2, y };
};

export async function prepare(): Promise<Sides> {
  await resources.addManifest('/resource/default.res.json', '/resource/');
  const pictures = [...GROUNDS.map(ground => `cell_spring_${ground}_png`), THING];
  await Promise.all(pictures.map(picture => resources.load(picture)));
  for (const theme of ['default', 'hour', 'later'])
    skins.add(await resources.loadUrl(`/resource/${theme}.thm.json`, 'json'));
  await openStage();

  const scroller = stage.addChild(Object.assign(new Scroller(), { ...SIZE, viewport: new Group() }));
  const ground = scroller.viewport!.addChild(new Group());
  new CellBoard(new Scope(), ground, { cell: tileOf('spring'), size: { width: CELL, height: CELL }, scroller }).show(
    cells,
  );

  const renderer = await plainRenderer();
  const root = new Container({ scale: ZOOM });
  const board = root.addChild(new Container());
  const sprite = (picture: string, x: number, y: number, size: number) =>
    board.addChild(new Sprite({ texture: resources.texture(picture)!, x, y, width: size, height: size }));
  for (const { x, y, ground: picture, thing } of cells) {
    sprite(`cell_spring_${picture}_png`, x, y, CELL);
    if (thing) sprite(thing, x + 6, y + 6, CELL - 12);
  }

  let [ourFrame, plainFrame] = [0, 0];
  return {
    ours() {
      const { x, y } = placeAt(ourFrame++);
      Object.assign(scroller.viewport!, { scrollH: x, scrollV: y });
      clock.advance(FRAME_MS);
    },
    plain() {
      const { x, y } = placeAt(plainFrame++);
      board.position.set(-x, -y);
      renderer.render(root);
    },
  };
}
