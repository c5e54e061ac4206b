import { Group, Image, stopTweens, tween, UIEvent } from '../engine';

const DRIFT_MS = 40_000;
const PETALS = 14;

/** The landscape behind the start screens: still hills, mist that drifts, petals on the wind, and the game's name. */
export class Backdrop extends Group {
  constructor() {
    super();
    Object.assign(this, {
      percentWidth: 100,
      percentHeight: 100,
      touchEnabled: false,
      touchChildren: false,
      visible: false,
    });
    this.on(UIEvent.REMOVED, this.hide, this);
  }

  show(): void {
    if (this.visible) return;
    this.visible = true;
    const hills = Object.assign(new Image('start_bg_jpg'), { horizontalCenter: 0, verticalCenter: 0 });
    this.addChild(hills);
    this.#cover(hills);
    for (const [index, speed] of [1, 0.6].entries()) this.#mist(index, speed);
    this.addChild(Object.assign(new Image('start_title_png'), { horizontalCenter: 0, top: 130 }));
    for (let i = 0; i < PETALS; i++) this.#petal();
  }

  /** The picture fills any stage, whatever its shape. */
  #cover(hills: Image): void {
    const fit = () => {
      hills.scale = Math.max(this.width / (hills.pictureWidth || 1), this.height / (hills.pictureHeight || 1));
    };
    hills.on(UIEvent.COMPLETE, fit).on(UIEvent.RESIZE, fit);
    this.on(UIEvent.RESIZE, fit);
    fit();
  }

  #mist(index: number, speed: number): void {
    const mist = Object.assign(new Image('start_mist_png'), { alpha: 0.55, bottom: 260 + index * 190 });
    this.addChild(mist);
    mist.x = -200;
    tween(mist, { loop: true })
      .to({ x: -700 }, DRIFT_MS / speed, 'sineInOut')
      .to({ x: -200 }, DRIFT_MS / speed, 'sineInOut');
  }

  #petal(): void {
    const petal = this.addChild(new Image('start_petal_png'));
    const fall = () => {
      const { width, height } = this;
      const ms = 9000 + Math.random() * 9000;
      const x = Math.random() * width * 1.3;
      Object.assign(petal, {
        x,
        y: -40 - Math.random() * 500,
        rotation: Math.random() * 360,
        scale: 0.4 + Math.random() * 0.6,
      });
      tween(petal)
        .to({ x: x - width * 0.5, y: height + 40, rotation: petal.rotation + 540 }, ms)
        .call(fall);
    };
    fall();
  }

  hide(): void {
    for (const child of this.children) stopTweens(child);
    this.removeChildren();
    this.offAll(UIEvent.RESIZE);
    this.visible = false;
  }
}
