import { type Group, Image, tween } from '../../engine';
import { BattleConfig } from '../BattleConfig';
import type { BattleUnit } from './BattleUnit';
import type { Run } from './Run';

/** The height of each jump in pixels, and how long it takes to go up, and to come down again. */
const JUMPS: [height: number, ms: number][] = [
  [46, 130],
  [32, 115],
  [14, 85],
];
/** The delay from one fighter to the next. */
const DELAY_MS = 45;

const LIGHT = 'zd_img_guangyun_png';
const LIGHT_SIZE = { width: 420, height: 220 };
const GLOW = { alpha: 0.8, scale: 1.9 };
const SPARK_SCALE = 0.1;
const SPARKS = 4;
const SPARK_MS = 520;

const paced = (ms: number): number => ms / BattleConfig.NOW_SPEED;

/** Lets the survivors jump. The tweens outlive the replay: otherwise a skip would leave the units in the air. */
export function cheer(units: BattleUnit[]): void {
  for (const [index, { munit }] of units.entries()) {
    const { movieClip } = munit;
    if (!movieClip) continue;
    const { y } = movieClip;
    const jumps = tween(movieClip).wait(paced(index * DELAY_MS));
    for (const [height, ms] of JUMPS)
      jumps.to({ y: y - height }, paced(ms), 'sineInOut').to({ y }, paced(ms), 'sineInOut');
  }
}

function lightAt(x: number, y: number, scale: number): Image {
  const { width, height } = LIGHT_SIZE;
  const look = { ...LIGHT_SIZE, x, y, anchorOffsetX: width / 2, anchorOffsetY: height / 2, scale };
  return Object.assign(new Image(LIGHT), look, { alpha: 0, blend: 'add', includeInLayout: false });
}

/** Lights up the ground behind the winners, and lets sparks rise from their feet. */
export function shine(ground: Group, air: Group, run: Run, units: BattleUnit[]): void {
  const places = units.map(({ middle }) => middle);
  const average = (axis: 'x' | 'y') => places.reduce((sum, place) => sum + place[axis], 0) / places.length;
  const glow = ground.addChildAt(lightAt(average('x'), average('y'), GLOW.scale / 3), 0);
  run.tween(glow).to(GLOW, paced(180)).to({ alpha: 0 }, paced(560));
  for (const [index, { x, y }] of places.entries()) {
    for (let spark = 0; spark < SPARKS; spark++) {
      const from = y + 40 + (spark % 2) * 14;
      run
        .tween(air.addChild(lightAt(x + (spark - (SPARKS - 1) / 2) * 34, from, SPARK_SCALE)))
        .wait(paced(index * DELAY_MS + spark * 40))
        .set({ alpha: 1 })
        .to({ y: from - 140 - (spark % 2) * 50, alpha: 0 }, paced(SPARK_MS));
    }
  }
}
