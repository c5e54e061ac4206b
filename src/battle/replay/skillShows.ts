import { type Group, loadClip, type Point, resources } from '../../engine';
import { BattleConfig } from '../BattleConfig';
import type { BattleUnit } from './BattleUnit';
import { burst } from './bursts';
import { untilBlow } from './missiles';
import { FEET, homeOf } from './places';
import type { Run } from './Run';
import { PLAIN, type Strike } from './script';

interface Show {
  clip: string;
  /** How many milliseconds before the blow the effect begins, at normal speed. */
  lead: number;
  /** 2 for pictures drawn at half their size. */
  scale: number;
}

/** The effect on a unit that is healed or revived. */
export const HEALING = 'zd_mc_jn_liao';

/** Effects of skills, by the targets that they reach. */
const SHOWS = {
  single: { clip: 'zd_mc_jn_dan', lead: 80, scale: 2 },
  row: { clip: 'zd_mc_jn_pai', lead: 90, scale: 2 },
  squad: { clip: 'zd_mc_jn_quan', lead: 240, scale: 2 },
  heal: { clip: HEALING, lead: 60, scale: 1 },
} satisfies Record<string, Show>;

/** Effects of buffs that take away a turn, and the effect that is shown when such a buff begins. */
const BINDING = ['zd_mc_xuanyun', 'zd_mc_meihuo'];
const SEAL = 'zd_mc_jn_kong';

/** Loads all effects of skills, so that the first skill already has its effect. */
export function expectShows(): void {
  for (const clip of [...Object.values(SHOWS).map(show => show.clip), SEAL])
    if (resources.knows(`${clip}_json`)) void loadClip(clip);
}

/** Returns the effect that is shown when a buff begins, if it has one. */
export const holdOf = (bid: number): string | undefined =>
  BINDING.includes(String(BattleConfig.skill_buff[bid]?.effects)) ? SEAL : undefined;

const isFront = ({ u }: BattleUnit): boolean => u.p <= 3;
const binds = ({ es }: Strike): boolean => es.some(act => act.do === 'buff' && act.b.c === 1 && holdOf(act.b.bid));

function kindOf(step: Strike, targets: BattleUnit[]): keyof typeof SHOWS | undefined {
  if (step.skill.skilltype === PLAIN || step.wonder) return undefined;
  if (step.ts.some(({ r }) => r)) return 'heal';
  if (step.squad || (targets.some(isFront) && !targets.every(isFront))) return 'squad';
  if (targets.length > 1) return 'row';
  // The effect of the buff is enough.
  return binds(step) ? undefined : 'single';
}

const feetOf = ({ home }: BattleUnit): Point => ({ x: home.x + FEET.x, y: home.y + FEET.y });

/** Returns where an effect is shown: on each target, or once for all of them. */
function spotsOf(kind: keyof typeof SHOWS, targets: BattleUnit[]): Point[] {
  const feet = targets.map(feetOf);
  if (kind === 'single' || kind === 'heal') return feet;
  if (kind === 'row') return [{ x: feet.reduce((sum, { x }) => sum + x, 0) / feet.length, y: feet[0]!.y }];
  // The effect reaches from the lower row of the squad up to the other one.
  return [{ x: homeOf(targets[0]!.side, 2).x + FEET.x, y: Math.max(...feet.map(({ y }) => y)) }];
}

/** Shows the effect of a skill, timed so that it reaches the targets together with the blow. */
export async function showSkill(
  layer: Group,
  run: Run,
  actor: BattleUnit,
  step: Strike,
  targets: BattleUnit[],
): Promise<void> {
  const kind = kindOf(step, targets);
  if (!kind || !targets.length) return;
  const { clip, lead, scale } = SHOWS[kind];
  const ms = untilBlow(actor) - lead / BattleConfig.NOW_SPEED;
  await run.wait(Math.max(0, ms));
  // Index 0: the numbers stay above the effect.
  for (const spot of spotsOf(kind, targets)) void burst(run, layer, clip, { ...spot, scale }, '', 0);
}
