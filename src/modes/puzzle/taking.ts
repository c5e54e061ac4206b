import { HeroConfig } from '../../hero/HeroConfig';
import { puzzle } from './mode';
import { ARTIFACT_LEVEL, FIRST_STAR, heroOf, judgeAddLevel, nextStar } from './rules';

/** Takes somebody into the run, or raises who is in it. */
export type Taking = (tid: number) => Promise<unknown>;
export const Taking = {
  start: (tid: number) => puzzle.proxy.choiceStartHeroReq(tid),
  recruit: (tid: number) => puzzle.proxy.klotskiRecruitReq(tid),
  captive: (tid: number) => puzzle.proxy.fightRecruitReq(tid),
};

/** Somebody as he is or would be: star, level, and his artifact with its level. */
export interface Shown {
  sr: number;
  lv: number;
  tid: number;
  tlv: number;
}

export interface Preview extends Shown {
  taking?: Taking;
  /** As he is before he rises. */
  before?: Shown;
}

export const artifactOf = (tid: number): number => Number(HeroConfig.hero_base[tid]?.artifact ?? 0);

/** Who has risen above the first star wears his artifact. */
export function nowOf(tid: number): Shown | undefined {
  const hero = heroOf(tid);
  const { star: sr = 0, lv = 0, sgLv = 0 } = hero ?? {};
  return hero && { sr, lv, tid: artifactOf(tid), tlv: sr > FIRST_STAR ? sgLv : 0 };
}

export function previewOf(tid: number, taking: Taking): Preview {
  const [before, sr] = [nowOf(tid), nextStar(tid)];
  const tlv = before ? ARTIFACT_LEVEL : 0;
  return { sr, lv: judgeAddLevel(tid, sr), tid: artifactOf(tid), tlv, taking, ...(before && { before }) };
}
