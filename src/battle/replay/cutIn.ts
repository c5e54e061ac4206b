import { Group, Image, Rect, resources } from '../../engine';
import { LoginUtil } from '../../start/LoginUtil';
import { BattleConfig } from '../BattleConfig';
import type { BattleUnit } from './BattleUnit';
import type { Run } from './Run';

/** Place of the strip of speed lines, between the squads. */
const STRIP = { x: -240, y: 470, width: 1200, height: 240 };
/** Size of the general's portrait. */
const PORTRAIT = { width: 420, height: 384 };
/** Position of the portrait by the general's side: on the left, or mirrored on the right. */
const PLACES = { 1: { x: 6, scaleX: 1, from: -460 }, 2: { x: 714, scaleX: -1, from: 1180 } };
/** How far the portrait drifts while it is shown. */
const DRIFT = 26;
/** Colours of the strip by country: Wei, Shu, Wu and the warlords. */
const COLOURS = [0x8ecbff, 0xa8f08a, 0xff9a78, 0xd8a4ff];
/** Durations at normal speed. Together they last as long as the name of the skill is shown. */
const MS = { arrive: 130, stay: 400, leave: 172 };

const FLOATING = { includeInLayout: false, touchEnabled: false };

const portraitOf = (skin: number | string): string => `zd_jueji_${skin}_png`;

/** Loads the portrait of a general who will have a cut-in. */
export function preloadCutIn(skin: number | string = 0): void {
  const portrait = portraitOf(skin);
  if (resources.knows(portrait)) void resources.load(portrait).catch(() => {});
}

/** Adds a group below the numbers. On a wide page its content is cut off where the picture of the field ends. */
function addGroup(layer: Group): Group {
  const { width, height, stage } = layer;
  const clip = Boolean(stage?.sideSpace) && !LoginUtil.isFullScreen();
  return layer.addChildAt(Object.assign(new Group(), { width, height, clip, touchEnabled: false }), 0);
}

/** Shows the portrait of a general before the strongest skill of his side. Figures without a portrait have no cut-in. */
export function cutIn(layer: Group, run: Run, { skin, side, row }: BattleUnit): void {
  const portrait = portraitOf(skin);
  if (!resources.knows(portrait)) return;
  const paced = (ms: number) => ms / BattleConfig.NOW_SPEED;
  const group = addGroup(layer);
  const tint = COLOURS[(row?.country || 1) - 1] ?? COLOURS[0]!;
  const strip = Object.assign(new Image('zd_img_jueji_png'), { ...FLOATING, ...STRIP, tint });
  Object.assign(strip, { anchorOffsetY: STRIP.height / 2, y: STRIP.y + STRIP.height / 2, scaleY: 0.1, alpha: 0 });
  group.addChild(strip);
  run
    .tween(strip)
    .to({ scaleY: 1, alpha: 1 }, paced(MS.arrive))
    .wait(paced(MS.stay))
    .to({ scaleY: 0.1, alpha: 0 }, paced(MS.leave));
  const { x, scaleX, from } = PLACES[side === 1 ? 1 : 2];
  const y = STRIP.y + STRIP.height - PORTRAIT.height;
  const general = Object.assign(new Image(portrait), { ...FLOATING, ...PORTRAIT, scaleX, x: from, y });
  group.addChild(general);
  run
    .tween(general)
    .to({ x }, paced(MS.arrive), 'sineInOut')
    .to({ x: x + DRIFT * scaleX }, paced(MS.stay))
    .to({ x: from, alpha: 0 }, paced(MS.leave), 'sineInOut')
    .call(() => group.removeFromParent());
}

const FLASH = { alpha: 0.4, ms: 130 };

/** Lights up the whole field for a moment. */
export function flash(layer: Group, run: Run): void {
  const group = addGroup(layer);
  // The light covers a stage of any size.
  const area = { x: -2000, y: -1000, width: 4720, height: 3280 };
  const light = group.addChild(Object.assign(new Rect(NaN, NaN, 0xfffbe8, FLASH.alpha), { ...FLOATING, ...area }));
  run
    .tween(light)
    .to({ alpha: 0 }, FLASH.ms / BattleConfig.NOW_SPEED)
    .call(() => group.removeFromParent());
}
