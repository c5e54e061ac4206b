import { Group, Image, resources, stage, stopTweens, tween, UIEvent } from '../engine';
import { fillWindow, picture } from './build';
import { LoginUtil } from './LoginUtil';

const DRIFT = 500;
const DRIFT_MS = 40_000;
const PETALS = 14;
/** Hides the seam that rounding leaves at an edge. */
const OVERLAP = 1.01;
/** How much of what a wide window cuts off goes from above: little, for the sun stands there. */
const SKY = 0.3;

/** Behind the start screens: still hills, mist that drifts, three brothers, petals on the wind, and the game's name. */
export class Backdrop extends Group {
  #hills = new Image('');
  #mists: Image[] = [];
  #figure: Image | undefined;
  /** What a channel has in the place of our pictures: a landscape, and who stands before it. */
  #own: string[] = [];

  constructor() {
    super();
    Object.assign(this, { touchEnabled: false, touchChildren: false, visible: false });
    fillWindow(this);
    this.on(UIEvent.RESIZE, this.#fit, this);
    this.on(UIEvent.REMOVED, this.hide, this);
  }

  /** Takes a channel's own pictures; while one of them cannot be had, ours stay. */
  async wear(landscape: string, figure: string): Promise<void> {
    const pictures = [landscape, figure];
    const found = await Promise.all(pictures.map(address => resources.picture(address)));
    if (!found.every(Boolean)) return;
    this.#own = pictures;
    if (LoginUtil.game) return;
    this.hide();
    this.show();
  }

  show(): void {
    if (this.visible) return;
    this.visible = true;
    const [landscape = 'start_bg_jpg', figure] = this.#own;
    this.#hills = this.addChild(picture(landscape, { horizontalCenter: 0 }));
    this.#hills.on(UIEvent.COMPLETE, this.#fit, this);
    if (figure) this.#figure = this.addChild(picture(figure, { horizontalCenter: 0, verticalCenter: 0 }));
    else this.#decorate();
    this.#fit();
  }

  #decorate(): void {
    this.#mists = [1, 0.6].map((speed, index) => this.#mist(index, speed));
    // Between the name above and the choice of a server below.
    this.addChild(picture('start_heroes_png', { horizontalCenter: 0, verticalCenter: 25 }));
    this.addChild(picture('start_title_png', { horizontalCenter: 0, top: 130 }));
    for (let i = 0; i < PETALS; i++) this.#petal();
  }

  /** The landscape fills any window, whatever its shape, and the mist reaches beyond its sides. */
  #fit(): void {
    const hills = this.#hills;
    const width = hills.pictureWidth || 1;
    const height = hills.pictureHeight || 1;
    hills.scale = OVERLAP * Math.max(this.width / width, this.height / height);
    hills.y = (this.height - height * hills.scaleY) * SKY;
    for (const mist of this.#mists) mist.width = this.width + DRIFT;
    const figure = this.#figure;
    if (figure?.pictureWidth)
      figure.scale = Math.min(stage.width / figure.pictureWidth, stage.height / figure.pictureHeight);
  }

  #mist(index: number, speed: number): Image {
    const mist = this.addChild(picture('start_mist_png', { alpha: 0.55, bottom: 260 + index * 190 }));
    tween(mist, { loop: true })
      .to({ x: -DRIFT }, DRIFT_MS / speed, 'sineInOut')
      .to({ x: 0 }, DRIFT_MS / speed, 'sineInOut');
    return mist;
  }

  #petal(): void {
    const petal = this.addChild(picture('start_petal_png'));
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
    this.#mists = [];
    this.#figure = undefined;
    this.visible = false;
  }
}
