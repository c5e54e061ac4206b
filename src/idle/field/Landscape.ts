import { App } from '../../core/App';
import { tiledPicture } from '../../core/views/decorate';
import { Group } from '../../engine';
import { LoginUtil } from '../../start/LoginUtil';
import { IdleUtils } from '../IdleUtils';
import type { IdleBattleView } from './IdleBattleView';

/** Foreground and weather, by the picture of the road. */
const AIR: Record<string, { near: string; weather: string }> = {
  gj_bg_kxhcj_jpg: { near: 'gj_near_spring_png', weather: 'gj_air_spring_png' },
  gj_bg_kxhcj02_jpg: { near: 'gj_near_autumn_png', weather: 'gj_air_autumn_png' },
  gj_bg_kxhcj03_jpg: { near: 'gj_near_desert_png', weather: 'gj_air_desert_png' },
  gj_bg_kxhcj04_jpg: { near: 'gj_near_snow_png', weather: 'gj_air_snow_png' },
  gj_bg_kxhcj05_jpg: { near: 'gj_near_dusk_png', weather: 'gj_air_dusk_png' },
};

/** Speed of the foreground relative to the road. */
const NEAR_SPEED = 1.5;
/** Speed of petals and flakes in pixels per second, downwards and sideways. */
const FALL_SPEED = 46;
const WIND_SPEED = 14;

/** On a wide display, the same picture appears three times, one below the other. */
const WIDE = { width: 2276, height: 1778, blocks: 3 };

/** Returns the position of a picture that repeats every `length` pixels and has moved by `offset`. */
const wrapped = (offset: number, length: number): number =>
  length && offset > 0 ? (offset % length) - length : offset;

/** The scenery that moves past the squads. */
export class Landscape {
  /** How far the road has moved, in pixels. */
  offset = 0;
  #road = '';
  #wide: Group | undefined;
  #driftSeconds = 0;
  /** Left edge of the display in the battlefield's coordinates. */
  #edge = 0;

  constructor(private readonly field: IdleBattleView) {}

  show(road: string): void {
    if (road === this.#road) return;
    this.#road = road;
    const { bg, near1, near2, weather } = this.field;
    const { near = '', weather: air = '' } = AIR[road] ?? {};
    near1.source = near2.source = near;
    weather.source = air;
    // `isFullScreen()` tells whether the layout is that for wide windows.
    near1.visible = near2.visible = !LoginUtil.isFullScreen();
    if (LoginUtil.isFullScreen()) this.#showWide(IdleUtils.getPcIdleMap(road));
    else bg.source = road;
    this.fit();
  }

  #showWide(tiles: string): void {
    this.#wide?.removeFromParent();
    this.field.bg.visible = false;
    const wide = Object.assign(new Group(), {
      width: WIDE.width,
      height: WIDE.height * WIDE.blocks,
      anchorOffsetX: WIDE.width / 2,
      horizontalCenter: 0,
      touchEnabled: false,
    });
    for (let block = 0; block < WIDE.blocks; block++)
      wide.addChild(Object.assign(tiledPicture(tiles, WIDE.width, WIDE.height), { y: WIDE.height * block }));
    this.#wide = this.field.addChildAt(wide, 0);
  }

  /** Fits the scenery to the size of the display. */
  fit(): void {
    const { bg, gbg, near1, near2, weather } = this.field;
    const { width, height } = App.StageUtils.getStage();
    const scale = this.#wide
      ? Math.round(Math.max(1, width / WIDE.width) * 100) / 100
      : width / (bg.pictureWidth || width);
    if (this.#wide) this.#wide.scaleX = scale;
    else Object.assign(bg, { scale, width: width / scale, height: (3 * height) / scale });
    for (const side of [near1, near2]) side.height = 3 * height;
    Object.assign(weather, { width: width + weather.pictureWidth, height: height + weather.pictureHeight });
    this.#edge = this.#wide ? (this.field.width - width) / 2 : 0;
    gbg.scale = this.#wide ? scale : 1;
    this.scroll(this.offset);
  }

  scroll(offset: number): void {
    this.offset = offset;
    const { bg, near1, near2 } = this.field;
    if (this.#wide) this.#wide.y = wrapped(offset, WIDE.height);
    else bg.y = wrapped(offset, bg.pictureHeight * bg.scale);
    near1.y = wrapped(offset * NEAR_SPEED, near1.pictureHeight);
    // The other side shows the same picture, shifted by half its length.
    near2.y = wrapped(offset * NEAR_SPEED + near2.pictureHeight / 2, near2.pictureHeight);
  }

  /** Moves the weather, even while the squads stand still. */
  drift(seconds: number): void {
    this.#driftSeconds += seconds;
    const { weather } = this.field;
    weather.x = this.#edge + wrapped(this.#driftSeconds * WIND_SPEED, weather.pictureWidth);
    weather.y = wrapped(this.#driftSeconds * FALL_SPEED, weather.pictureHeight);
  }
}
