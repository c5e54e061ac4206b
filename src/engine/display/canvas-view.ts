import { ImageSource, Sprite, Texture } from 'pixi.js';
import { clock } from '../clock';
import { UIEvent } from '../events';
import { Display } from './display';

/** Returns a display of a canvas that may change at any time. It is uploaded to the GPU in every frame on the stage. */
export function canvasView(canvas: HTMLCanvasElement): Display {
  const source = new ImageSource({ resource: canvas });
  const upload = () => source.update();
  return new Display(new Sprite(new Texture({ source })))
    .on(UIEvent.ADDED, () => clock.onTick(upload))
    .on(UIEvent.REMOVED, () => clock.offTick(upload));
}
