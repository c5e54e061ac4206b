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
  const { tid, lv, sg, sr, pe, pfy: fates, ps: souls, pt: tools, pb: books, psy: talismans, paf: artifactId } = own;
  const strength = hero.heroVo.get(id);
  return {
    tid,
    lv,
    sg,
    sr,
    pe,
    pf: fates,
    attr: { ats: strength.fenv.attribute },
    sc: strength.getAllPower(),
    paf: artifact.get(artifactId ?? 0),
    ps: piecesOf(souls, soul => hero.ss_[soul]),
    pt: piecesOf(tools, tool => heroTool.get(tool)),
    pb: piecesOf(books, each => book.getBks(each)),
    sy: piecesOf(talismans, talisman => symbol.get(talisman)),
  };
}
