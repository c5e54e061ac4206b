import { BaseUiView } from '../../core/views/BaseUiView';
import { classes, type Display, type Group, Image } from '../../engine';
import { LoginUtil } from '../../start/LoginUtil';
import { animate, type Key, withSkin } from '../../ui';

/** Keyframes (ms, scale, alpha, rotation) of the opening compass, by part. */
const COMPASS = {
  imgQzdh00: [
    [0, 1, 0],
    [320, 1, 0],
    [120, 1, 1],
    [2110, 0.98, 1],
    [120, 1.01, 1],
    [400, 1, 1],
  ],
  imgQzdh01: [
    [0, 1, 0, 180],
    [270, 1, 0, 180],
    [10, 1, 1, 180],
    [2320, 1, 1, 0],
  ],
  imgQzdh02: [
    [0, 0.5, 0],
    [150, 0.5, 0],
    [210, 1, 1],
    [2120, 0.97, 1],
    [120, 1.02, 1],
  ],
  imgQzdh04: [
    [0, 1, 0, -75],
    [120, 1, 0, -75],
    [680, 1, 1, -53.8],
    [1720, 1, 1, 0],
  ],
  imgQzdh05: [
    [0, 0.44, 1],
    [120, 1.05, 1],
    [80, 1, 1],
  ],
  imgQzdh06: [
    [0, 0.44, 0],
    [120, 1.05, 0.5],
    [80, 1, 0.41],
    [360, 1, 0],
    [1960, 1, 0.8],
    [40, 1, 0.5],
    [840, 1, 0],
  ],
  qzdh06: [
    [0, 0.4, 0],
    [120, 0.4, 0],
    [280, 1, 1],
  ],
  qzdh07: [
    [0, 0.4, 0],
    [120, 0.4, 0],
    [280, 1, 0.5],
    [960, 1, 0],
  ],
} satisfies Record<string, Key[]>;

const HAZE: Key[] = [
  [0, 3.7, 0],
  [440, 3.7, 0],
  [2040, 3.7, 0.3],
  [520, 3.7, 0],
];

/** Start times of twelve lights that fly in one after another. */
const RAYS = [400, 540, 700, 860, 1020, 1180, 1340, 1540, 1660, 1820, 1980, 2140];
const ray = (waitMs: number, index: number): Key[] => [
  [0, 7.63, 0],
  [waitMs, 7.63, 0],
  [index ? 260 : 240, 4, 1],
  [index ? 240 : 220, 0.36, 0],
];

/** Three flashes at the end. The last one fills the stage. */
const FLASHES: Key[][] = [
  [
    [0, 0.69, 0],
    [2590, 0.69, 0],
    [10, 0.69, 0.35],
    [80, 1.06, 0.5],
    [160, 1.8, 0],
  ],
  [
    [0, 1.31, 0],
    [2670, 1.31, 0],
    [10, 1.31, 1],
    [80, 1.35, 0.5],
    [280, 1.5, 0],
  ],
  [
    [0, 1.28, 0],
    [2710, 1.28, 0],
    [10, 1.28, 1],
    [40, 2.38, 1],
    [280, 16.62, 1],
  ],
];

/** A rare prize shakes the compass. Each movement takes `SHAKE_MS`. */
const SHAKE_DELAY_MS = 1320;
const SHAKE_MS = 80;
/** Positions of the shaking compass, as pairs of x and y. */
const SHAKES = [0, 1, -4, -2, 1, 1, -2, -1, 2, 2, 3, 0, 0, 1, -4, -2, 1, 1, -2, -1];
/** Effect and sizes of the sparks for a rare prize. */
const SPARK = 'jxg_mc_sdian';
const SPARK_SIZES = [0.8, 1, 1.2, 1.4];
const SPARKS_DELAY_MS = 640;
/** Effect of the final explosion for a rare prize. */
const BLAST = 'jxg_mc_sdianbz';
const BLAST_DELAY_MS = 2560;

/** Intro before the results of a draw. The parent view closes it. */
export class ObtainGoodAniView extends withSkin(BaseUiView, 'ObtainGoodAniSkin') {
  #spark = 0;

  override open(special: boolean, next: () => void, owner: unknown): void {
    super.open();
    this.visible = true;
    this.#spark = 0;
    this.btnNext.isHarmless = true;
    this.scope.tap(this.btnNext, next, owner);
    this.#fillStage();
    for (const [name, keys] of Object.entries(COMPASS)) animate(this.scope, this.#part(name), keys);
    for (const part of [this.imgGxts, this.thirdGp, this.fourGp]) part.visible = special;
    for (const part of [this.imgGxts1, this.thirdGp0, this.fourGp0]) part.visible = !special;
    const rays = RAYS.map((_, index) => (special ? `gxts_0${String(index + 1).padStart(2, '0')}` : `gxts_${index}`));
    const flashes = special ? ['imgGxts_004', 'imgGxts_003', 'imgGxts_002'] : ['imgGxts_0', 'imgGxts_1', 'imgGxts_2'];
    animate(this.scope, special ? this.imgGxts : this.imgGxts1, HAZE);
    for (const [index, name] of rays.entries()) animate(this.scope, this.#part(name), ray(RAYS[index]!, index));
    for (const [index, name] of flashes.entries()) animate(this.scope, this.#part(name), FLASHES[index]!);
    if (special) this.#thunder();
  }

  #part(name: string): Display {
    return (this as unknown as Record<string, Display>)[name]!;
  }

  #thunder(): void {
    const shake = this.scope.tween(this.secondGp).set({ x: 0, y: 0 }).wait(SHAKE_DELAY_MS);
    for (let at = 0; at < SHAKES.length; at += 2)
      shake.to({ x: SHAKES[at]!, y: SHAKES[at + 1]! }, SHAKE_MS, 'sineInOut');
    this.scope.after(SPARKS_DELAY_MS, this.#strike, this);
    this.scope.after(BLAST_DELAY_MS, this.#burst, this);
  }

  /** Plays a spark, then the next one. The old effect still exists until the end of the frame. */
  #strike(): void {
    this.effGp1.scale = SPARK_SIZES[this.#spark]!;
    this.scope.clip(this.effGp1, SPARK, { times: 1, done: () => this.scope.frames(1, this.#nextSpark, this) });
  }

  #nextSpark(): void {
    if (++this.#spark < SPARK_SIZES.length) this.#strike();
  }

  #burst(): void {
    this.scope.clip(this.effGp2, BLAST, { times: 1 });
  }

  /** In the wide layout for desktops (`isFullScreen`), the light extends beyond the game's column. */
  #fillStage(): void {
    const wide = LoginUtil.isFullScreen();
    Object.assign(this.bgimg, wide ? { top: 10, bottom: 10 } : { top: 0, bottom: 0 });
    if (!wide) return;
    const light = Object.assign(new Image('jxg_img_jsd_png'), { horizontalCenter: 0, verticalCenter: 0 });
    (this as Group).addChildAt(light, 0);
    this.scope.onEnd(() => light.removeFromParent());
  }

  override close(): void {
    this.visible = false;
    this.scope.clear();
  }
}

classes.add({ ObtainGoodAniView });
