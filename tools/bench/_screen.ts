import { BitmapText, Container, NineSliceSprite, Sprite, TextStyle, WebGLRenderer } from 'pixi.js';
import '../../src/engine/register';
import { Component, clock, Group, type Label, resources, skins, stage } from '../../src/engine';
import { FRAME_MS, openStage } from './_stage';

/** Compares a screen of many small components with the same picture made of plain PixiJS objects. Runs in the page. */

const COMPONENTS = 500;
const COLUMNS = 20;
const SIZE = { width: 720, height: 1280 };
const CELL = { width: 36, height: 50 };
const [GROUND, SIGN] = ['com_btn_yellow_png', 'com_img_hongdian_png'];
const CORNER = 12;

const placeOf = (index: number) => ({
  x: (index % COLUMNS) * CELL.width,
  y: Math.floor(index / COLUMNS) * CELL.height,
});

/** Each screen gets new texts. Otherwise the second one would reuse the drawn texts of the first. */
let nextText = 1000;

async function start(zoom: number): Promise<void> {
  await resources.addManifest('/resource/default.res.json', '/resource/');
  await Promise.all([resources.load(GROUND), resources.load(SIGN)]);
  const { width, height } = resources.texture(GROUND)!;
  const scale9Grid = [CORNER, CORNER, width - 2 * CORNER, height - 2 * CORNER].join();
  skins.add({
    skins: {
      CellSkin: {
        states: ['up', 'down'],
        props: CELL,
        children: [
          { type: 'Image', props: { source: GROUND, scale9Grid, width: '100%', height: '100%' } },
          { type: 'Image', id: 'sign', props: { source: SIGN, width: 16, height: 16, horizontalCenter: 0, top: 6 } },
          {
            type: 'Label',
            id: 'labName',
            props: { size: 12, horizontalCenter: 0, top: 26 },
            when: { down: { alpha: 0.5 } },
          },
        ],
      },
    },
  });
  await openStage(zoom);
}

export function ourScreen(): Group {
  const screen = new Group();
  for (let i = 0; i < COMPONENTS; i++) {
    const cell = new Component() as Component & { labName: Label };
    cell.skinName = 'CellSkin';
    cell.labName.text = String(nextText++);
    screen.addChild(Object.assign(cell, placeOf(i)));
  }
  return screen;
}

const style = new TextStyle({ fontFamily: 'sans-serif', fontSize: 12, fill: 0xffffff });

/** Returns the same screen in plain PixiJS. It uses bitmap texts, because PixiJS draws these fastest. */
export function plainScreen(): Container {
  const screen = new Container();
  const [ground, sign] = [resources.texture(GROUND)!, resources.texture(SIGN)!];
  const slices = { leftWidth: CORNER, rightWidth: CORNER, topHeight: CORNER, bottomHeight: CORNER };
  for (let i = 0; i < COMPONENTS; i++) {
    const cell = new Container({ position: placeOf(i) });
    cell.addChild(new NineSliceSprite({ texture: ground, ...slices, ...CELL }));
    cell.addChild(new Sprite({ texture: sign, x: 10, y: 6, width: 16, height: 16 }));
    const text = cell.addChild(new BitmapText({ text: String(nextText++), style, y: 24 }));
    text.x = Math.round((CELL.width - text.width) / 2);
    screen.addChild(cell);
  }
  return screen;
}

/**
 * Prepares both screens. For many frames in a row, use a small zoom, so that the time is spent on the scene instead of
 * filling pixels, which takes the same on both sides.
 */
export async function startBoth(zoom = 1) {
  await start(zoom);
  const renderer = new WebGLRenderer();
  await renderer.init({
    width: SIZE.width * zoom,
    height: SIZE.height * zoom,
    backgroundAlpha: 0,
    antialias: false,
    skipExtensionImports: true,
  });
  document.body.appendChild(renderer.canvas as HTMLCanvasElement);
  const root = new Container({ scale: zoom });
  return {
    showOurs: (screen: Group) => stage.addChild(screen),
    showPlain: (screen: Container) => root.addChild(screen),
    drawOurs: () => clock.advance(FRAME_MS),
    drawPlain: () => renderer.render(root),
    clear() {
      stage.removeChildren();
      for (const screen of root.removeChildren()) screen.destroy({ children: true });
    },
  };
}
