import { type Group, loadClip, type Point, resources } from '../../engine';
import { BattleConfig } from '../BattleConfig';
import type { FightAction, FightBuff, FightTarget } from '../report';
import type { BattleUnit } from './BattleUnit';
import { burst } from './bursts';
import { msUntilBlow } from './missiles';
import { FEET, homeOf } from './places';
import type { Run } from './Run';
import { isFront, NORMAL_ATTACK, ONE_BY_ONE, OVER_ALL, type Strike } from './script';

interface SkillEffect {
  clip: string;
  /** How many milliseconds before the blow the effect begins, at normal speed. */
  leadMs: number;
  /** Scale of the clip: 2 if its pictures are drawn at half their size. */
  scale: number;
}

/** Effects of skills, by the targets that they reach. */
const SKILL_EFFECTS = {
  single: { clip: 'zd_mc_jn_dan', leadMs: 80, scale: 2 },
  row: { clip: 'zd_mc_jn_pai', leadMs: 90, scale: 2 },
  squad: { clip: 'zd_mc_jn_quan', leadMs: 240, scale: 2 },
  heal: { clip: 'zd_mc_jn_liao', leadMs: 60, scale: 1 },
} satisfies Record<string, SkillEffect>;

/** Effects of buffs that take away a turn, and the effect that is shown when such a buff begins. */
const PREVENTING_ACTION = ['zd_mc_xuanyun', 'zd_mc_meihuo'];
const SEAL = 'zd_mc_jn_kong';

/** Returns the effect that is shown when a buff begins, if it has one. */
export const startEffectOf = (bid: number): string | undefined =>
  PREVENTING_ACTION.includes(String(BattleConfig.skill_buff[bid]?.effects)) ? SEAL : undefined;

const preventsAction = (buff?: FightBuff): boolean => buff?.c === 1 && startEffectOf(buff.bid) !== undefined;

function kindOf(releasetype: number | undefined, ts: FightTarget[]): keyof typeof SKILL_EFFECTS {
  if (ts.some(({ r }) => r)) return 'heal';
  if (releasetype === ONE_BY_ONE) return 'single';
  if (releasetype === OVER_ALL || (ts.some(isFront) && !ts.every(isFront))) return 'squad';
  return ts.length > 1 ? 'row' : 'single';
}

/** Loads the effects of a skill that will be used soon. */
export function preloadSkillEffect({ sk, ts, es }: FightAction): void {
  const clips = [SKILL_EFFECTS[kindOf(BattleConfig.skill_base[sk]?.releasetype, ts)].clip];
  if (es?.some(effect => preventsAction(effect?.b))) clips.push(SEAL);
  for (const clip of clips) if (resources.knows(`${clip}_json`)) void loadClip(clip);
}

const feetOf = ({ home }: BattleUnit): Point => ({ x: home.x + FEET.x, y: home.y + FEET.y });

/** Returns where an effect is shown: on each target, or once for all of them. */
function spotsOf(kind: keyof typeof SKILL_EFFECTS, targets: BattleUnit[]): Point[] {
  const feet = targets.map(feetOf);
  if (kind === 'single' || kind === 'heal') return feet;
  if (kind === 'row') return [{ x: feet.reduce((sum, { x }) => sum + x, 0) / feet.length, y: feet[0]!.y }];
  // The effect reaches from the lower row of the squad up to the other one.
  return [{ x: homeOf(targets[0]!.side, 2).x + FEET.x, y: Math.max(...feet.map(({ y }) => y)) }];
}

/** Shows the effect of a skill, timed so that it reaches the targets together with the blow. */
export async function showSkillEffect(
  layer: Group,
  run: Run,
  actor: BattleUnit,
  step: Strike,
  targets: BattleUnit[],
): Promise<void> {
  const { skill, ts, es, treasureEffect } = step;
  if (skill.skilltype === NORMAL_ATTACK || treasureEffect || !targets.length) return;
  const kind = kindOf(skill.releasetype, ts);
  // The buff has an effect of its own.
  if (kind === 'single' && es.some(act => act.do === 'buff' && preventsAction(act.b))) return;
  const { clip, leadMs, scale } = SKILL_EFFECTS[kind];
  const ms = msUntilBlow(actor) - leadMs / BattleConfig.NOW_SPEED;
  await run.wait(Math.max(0, ms));
  // Index 0: the numbers stay above the effect.
  for (const spot of spotsOf(kind, targets)) void burst(run, layer, clip, { ...spot, scale }, '', 0);
}
