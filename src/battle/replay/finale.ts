import { type Group, Image, tween } from '../../engine';
import type { BattleUnit } from './BattleUnit';
import { BODY } from './places';
import type { Run } from './Run';

/** Heights of the jumps and how long each way takes. */
const JUMPS: [height: number, ms: number][] = [
  [30, 110],
  [16, 90],
];
/** One fighter after the other, so that they do not move like one. */
const APART_MS = 45;

const LIGHT = 'zd_img_guangyun_png';
const LIGHT_SIZE = { width: 420, height: 220 };
const SPARK = 0.07;
const SPARKS = 4;
const SPARK_MS = 420;

/** The survivors jump for joy. The tweens outlive the replay: a skip must not leave anybody in the air. */
export function cheer(units: BattleUnit[]): void {
  for (const [index, { munit }] of units.entries()) {
    const { movieClip } = munit;
    if (!movieClip) continue;
    const { y } = movieClip;
    const jumps = tween(movieClip).wait(index * APART_MS);
    for (const [height, ms] of JUMPS) jumps.to({ y: y - height }, ms, 'sineInOut').to({ y }, ms, 'sineInOut');
  }
}

/** Golden light flashes over the winners, and sparks rise from their feet. */
export function shine(layer: Group, run: Run, units: BattleUnit[]): void {
  const light = (x: number, y: number, scale: number) => {
    const { width, height } = LIGHT_SIZE;
    const look = { ...LIGHT_SIZE, x, y, anchorOffsetX: width / 2, anchorOffsetY: height / 2, scale };
    return layer.addChild(Object.assign(new Image(LIGHT), look, { alpha: 0, blend: 'add', includeInLayout: false }));
  };
  for (const [index, unit] of units.entries()) {
    const { x, y } = unit.middle;
    const flash = light(x, y, 0.3);
    run
      .tween(flash)
      .wait(index * APART_MS)
      .to({ alpha: 0.9, scale: 1 }, 120)
      .to({ alpha: 0 }, 380);
    for (let spark = 0; spark < SPARKS; spark++) {
      const aside = (spark - (SPARKS - 1) / 2) * 34;
      const from = y + BODY.y / 2 + (spark % 2) * 14;
      run
        .tween(light(x + aside, from, SPARK))
        .wait(index * APART_MS + spark * 40)
        .set({ alpha: 1 })
        .to({ y: from - 130 - (spark % 2) * 40, alpha: 0 }, SPARK_MS);
    }
  }
}
