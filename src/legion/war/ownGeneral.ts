import { App } from '../../core/App';
import type { SharedHero, Worn } from '../../hero/Hero';

/** Returns the worn pieces by id. Pieces that no longer exist are left out. */
const piecesOf = <T>(worn: Worn | undefined, find: (id: number) => T | undefined): Record<number, T> =>
  Object.fromEntries(
    Object.values(worn ?? {}).flatMap(id => {
      const piece = find(id);
      return piece ? [[id, piece]] : [];
    }),
  );

/** Returns one of the player's generals in the format for other players, or `undefined` if he no longer exists. */
export function ownGeneral(id: number): SharedHero | undefined {
  const { hero, heroTool, book, symbol, artifact } = App.UserData;
  const own = hero.get(id);
  if (!own) return undefined;
  const { tid, lv, sg, sr, pe, pfy, ps, pt, pb, psy, paf } = own;
  const strength = hero.heroVo.get(id);
  const weapon = Number(strength.getInf()?.artifact || 0);
  return {
    tid,
    lv,
    sg,
    sr,
    pe,
    pf: pfy,
    attr: { ats: strength.fenv.attribute },
    sc: strength.getAllPower(),
    ...(weapon && { paf: { tid: weapon, slv: artifact.get(paf ?? 0)?.slv ?? 0 } }),
    ps: piecesOf(ps, soul => hero.ss_[soul]),
    pt: piecesOf(pt, tool => heroTool.get(tool)),
    pb: piecesOf(pb, each => book.getBks(each)),
    sy: piecesOf(psy, talisman => symbol.get(talisman)),
  };
}
