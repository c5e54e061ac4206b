import { Group, Image, resources, stage, stopTweens, tween, UIEvent } from '../engine';
import { fillWindow, picture } from './build';
import { LoginUtil } from './LoginUtil';

/** How far the mist drifts to the left, in stage pixels, and how long that takes. */
const DRIFT = 500;
const DRIFT_MS = 40_000;
const PETALS = 14;
/** Enlarges the landscape slightly to hide the seam that rounding leaves at an edge. */
const OVERLAP = 1.01;
/** Share of the surplus height that is cut off at the top. It is small, so that the sun stays visible. */
const TOP_CROP_SHARE = 0.3;

/** Background of the start screens: hills, drifting mist, three heroes, falling petals, and the game's title. */
export class Backdrop extends Group {
  #hills = new Image('');
  #mists: Image[] = [];
  #figure: Image | undefined;
  /** The channel's own pictures, if any: a landscape, and the figure in front of it. */
  #channelPictures: string[] = [];

  constructor() {
    super();
    Object.assign(this, { touchEnabled: false, touchChildren: false, visible: false });
    fillWindow(this);
    this.on(UIEvent.RESIZE, this.#fit, this);
    this.on(UIEvent.REMOVED, this.hide, this);
  }

  /** Shows a channel's own pictures. If one of them cannot be loaded, ours stay. */
  async showChannelPictures(landscape: string, figure: string): Promise<void> {
    const pictures = [landscape, figure];
    const found = await Promise.all(pictures.map(address => resources.picture(address)));
    if (!found.every(Boolean)) return;
    this.#channelPictures = pictures;
    // The game covers this background. The next login shows the pictures.
    if (LoginUtil.game) return;
    this.hide();
    this.show();
  }

  show(): void {
    if (this.visible) return;
    this.visible = true;
    const [landscape = 'start_bg_jpg', figure] = this.#channelPictures;
    this.#hills = this.addChild(picture(landscape, { horizontalCenter: 0 }));
    this.#hills.on(UIEvent.COMPLETE, this.#fit, this);
    if (figure) this.#figure = this.addChild(picture(figure, { horizontalCenter: 0, verticalCenter: 0 }));
    else this.#decorate();
    this.#fit();
  }

  #decorate(): void {
    this.#mists = [1, 0.6].map((speed, index) => this.#mist(index, speed));
    // Between the title above and the server choice below.
    this.addChild(picture('start_heroes_png', { horizontalCenter: 0, verticalCenter: 25 }));
    this.addChild(picture('start_title_png', { horizontalCenter: 0, top: 130 }));
    for (let i = 0; i < PETALS; i++) this.#petal();
  }

  /** Scales the landscape to fill any window, and extends the mist beyond both sides. */
  #fit(): void {
    const hills = this.#hills;
    const width = hills.pictureWidth || 1;
    const height = hills.pictureHeight || 1;
    hills.scale = OVERLAP * Math.max(this.width / width, this.height / height);
    hills.y = (this.height - height * hills.scaleY) * TOP_CROP_SHARE;
    for (const mist of this.#mists) mist.width = this.width + DRIFT;
    const figure = this.#figure;
    if (figure?.pictureWidth)
      figure.scale = Math.min(stage.width / figure.pictureWidth, stage.height / figure.pictureHeight);
    // The layout centres the pictures by their scaled size, but a new scale alone causes no layout.
    this.invalidate();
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
