import type { Scope } from '../../../core/scope';
import type { Display, Group, Image } from '../../../engine';

export interface MergeParts {
  gEffect: Group;
  gFlight: Group;
  source: Display;
  target: Display;
  imgFlash: Image;
  imgBurst: Image;
  imgTarget: Image;
}

const FLIGHT = { after: 500, from: 120, to: 550, ms: 600 };
const SOURCE_AT = { x: 130, y: 110, times: 1 };
const TARGET_AT = { x: 526, y: 110, times: 1 };

const hide = (part: Display) => () => {
  part.visible = false;
};

/** Plays a merge: the ingredients fade, fly to the right, and become the result. */
export function playMerge(scope: Scope, parts: MergeParts, burstMs: number, done: () => void): void {
  const { gEffect, gFlight, source, target, imgFlash, imgBurst, imgTarget } = parts;
  scope.clip(gEffect, 'baoj_mc_hctx', SOURCE_AT);
  scope.tween(source).wait(150).to({ alpha: 0 }, 310);
  Object.assign(imgFlash, { visible: true, scale: 2.55, alpha: 0 });
  scope.tween(imgFlash).to({ scale: 0.5, alpha: 1 }, 500).call(hide(imgFlash));

  scope.after(FLIGHT.after, () => {
    scope.clip(gFlight, 'baoj_mc_hcfx');
    Object.assign(gFlight, { visible: true, x: FLIGHT.from });
    scope.tween(gFlight).to({ x: FLIGHT.to }, FLIGHT.ms).call(hide(gFlight));
  });

  scope.after(FLIGHT.after + burstMs, () => {
    scope.clip(gEffect, 'baoj_mc_hccg', TARGET_AT);
    Object.assign(imgBurst, { visible: true, alpha: 1 });
    scope.tween(imgBurst).to({ alpha: 0.5 }, 160).to({ alpha: 0 }, 340).call(hide(imgBurst));
    Object.assign(imgTarget, { visible: true, scale: 1.1, alpha: 1 });
    scope.tween(imgTarget).to({ scale: 1.35, alpha: 0 }, 650).call(hide(imgTarget));
    scope.tween(target).to({ alpha: 1.15 }, 100).to({ alpha: 0.98 }, 230).to({ alpha: 1 }, 170).call(done);
  });
}

export interface FuseParts {
  /** Ingredients, each with its icon and a glow above it. */
  inputs: { group: Group; icon: Display; glow: Image }[];
  gResult: Group;
  gCentre: Group;
  rings: Image[];
  lights: Image[];
}

/** Final lights: scale at the start and the end, alpha at the start, duration in ms. */
const LIGHTS = [
  [0.66, 1.44, 1, 650],
  [0.75, 4.06, 0.5, 650],
  [1.76, 1.76, 1, 800],
  [1, 1, 1, 900],
] as const;
const MIDDLE = { x: 54, y: 54, times: 1 };

/** Plays a fusion: several ingredients become one result in a circle of light. */
export function playFusion(
  scope: Scope,
  { inputs, gResult, gCentre, rings, lights }: FuseParts,
  resultClip: string,
): void {
  for (const { group, icon, glow } of inputs) {
    scope.tween(icon).to({ alpha: 0 }, 550).set({ alpha: 1 });
    scope.clip(group, '7ck_mc_txxs', MIDDLE);
    Object.assign(glow, { visible: true, alpha: 1 });
    scope.tween(glow).to({ alpha: 0 }, 800).call(hide(glow));
  }
  scope.clip(gResult, resultClip, MIDDLE);
  scope.after(500, () => {
    scope.clip(gCentre, 'ltqm_mc_mghc', { times: 1 });
    const [first, second] = rings as [Image, Image];
    Object.assign(first, { visible: true, scale: 0.88, alpha: 1 });
    scope.tween(first).to({ scale: 1.65, alpha: 0 }, 600).call(hide(first));
    Object.assign(second, { visible: true, scale: 0.88, alpha: 0 });
    scope
      .tween(second)
      .wait(600)
      .to({ scale: 1.76, alpha: 0.9 }, 100)
      .to({ scale: 1.95, alpha: 0 }, 400)
      .call(hide(second));
  });
  scope.after(1050, () => {
    for (const [index, light] of lights.entries()) {
      const [from, to, alpha, ms] = LIGHTS[index]!;
      Object.assign(light, { visible: true, scale: from, alpha });
      scope.tween(light).to({ scale: to, alpha: 0 }, ms).call(hide(light));
    }
  });
}
