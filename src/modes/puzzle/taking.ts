import { HeroConfig } from '../../hero/HeroConfig';
import { puzzle } from './mode';
import { ARTIFACT_LEVEL, FIRST_STAR, heroOf, judgeAddLevel, nextStar } from './rules';

/** Takes a general into the run, or adds a star to one who is in it. */
export type Taking = (tid: number) => Promise<unknown>;
export const Taking = {
  start: (tid: number) => puzzle.proxy.choiceStartHeroReq(tid),
  recruit: (tid: number) => puzzle.proxy.klotskiRecruitReq(tid),
  captive: (tid: number) => puzzle.proxy.fightRecruitReq(tid),
};

/** Current or future state of a general: stars, level, and the artifact with its level. */
export interface HeroState {
  sr: number;
  lv: number;
  tid: number;
  tlv: number;
}

export interface Preview extends HeroState {
  taking?: Taking;
  /** State before the new star. */
  before?: HeroState;
}

const artifactOf = (tid: number): number => Number(HeroConfig.hero_base[tid]?.artifact ?? 0);

/** Returns the current state of a general, whose artifact counts only above the first stars. */
export function stateOf(tid: number): HeroState | undefined {
  const hero = heroOf(tid);
  const { star: sr = 0, lv = 0, sgLv = 0 } = hero ?? {};
  return hero && { sr, lv, tid: artifactOf(tid), tlv: sr > FIRST_STAR ? sgLv : 0 };
}

export function previewOf(tid: number, taking: Taking): Preview {
  const [before, sr] = [stateOf(tid), nextStar(tid)];
  const tlv = before ? ARTIFACT_LEVEL : 0;
  return { sr, lv: judgeAddLevel(tid, sr), tid: artifactOf(tid), tlv, taking, ...(before && { before }) };
}
