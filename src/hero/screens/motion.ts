import type { KV } from '../../core/kv';
import type { Scope } from '../../core/scope';
import { type Group, Label } from '../../engine';
import { HeroConfig } from '../HeroConfig';

const ROLL_MS = 420;
const shown = new WeakMap<Label, { heroId: number; value: number }>();

/** Animates a number to its new value. The number of another general appears without animation. */
export function rollTo(scope: Scope, label: Label, value: number, heroId: number): void {
  const before = shown.get(label);
  shown.set(label, { heroId, value });
  if (before?.heroId === heroId && before.value === value) return;
  const write = (number: number) => {
    label.text = String(Math.round(number));
  };
  if (before?.heroId !== heroId) {
    write(value);
    return;
  }
  const number = { now: before.value };
  scope.tween(number, { onStep: () => write(number.now) }).to({ now: value }, ROLL_MS, 'sineInOut');
}

const GAIN = { size: 26, textColor: 0x9be05a, stroke: 3, strokeColor: 0x2b1d14, horizontalCenter: 0 };
const GAIN_Y = 320;
const GAIN_STEP = 29;

/** Animates the gained attributes, which rise beside the general. */
export function showGains(scope: Scope, group: Group, gains: readonly KV[]): void {
  for (const [index, gain] of gains.entries()) {
    const label = Object.assign(new Label(), GAIN, { y: GAIN_Y + GAIN_STEP * index });
    label.text = HeroConfig.attr2str([gain], '', {
      rounding: 'whole',
      percentLength: 1,
      template: '{0}+{1}',
      percentTemplate: '{0}+{1}%',
    });
    group.addChild(label);
    const remove = () => label.removeFromParent();
    const cancel = scope.onEnd(remove);
    scope
      .tween(label)
      .to({ y: label.y - 18 }, 330)
      .to({ y: label.y - 50, alpha: 0 }, 380)
      .call(() => {
        cancel();
        remove();
      });
  }
}

const LIGHT = 'wjsj_mc_xlz';
const LIGHT_AT = { x: -180, y: -500 };
/** Light beams behind the general: alpha at the start, and the steps of the animation. */
const BEAMS: { from: number; to: [alpha: number, scaleY: number, ms: number][] }[] = [
  {
    from: 1,
    to: [
      [0.2, 1, 160],
      [0, 1, 540],
    ],
  },
  { from: 0.5, to: [[0, 3, 500]] },
  { from: 1, to: [[0, 3, 650]] },
];

/** Plays the animation of a level-up. */
export function playLevelUp(scope: Scope, { gLevelUp, gBeams }: { gLevelUp: Group; gBeams: Group }): void {
  scope.clip(gLevelUp, LIGHT, { ...LIGHT_AT, times: 1 });
  for (const [index, { from, to }] of BEAMS.entries()) {
    const chain = scope.tween(gBeams.getChildAt(index)!).set({ alpha: from, scaleY: 1 });
    for (const [alpha, scaleY, ms] of to) chain.to({ alpha, scaleY }, ms);
  }
}
