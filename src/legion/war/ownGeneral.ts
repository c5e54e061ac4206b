import { App } from '../../core/App';
import type { SharedHero, Worn } from '../../hero/Hero';

/** What is worn, by its number; what the player no longer has is left out. */
const spelled = <T>(worn: Worn | undefined, find: (id: number) => T | undefined): Record<number, T> =>
  Object.fromEntries(
    Object.values(worn ?? {}).flatMap(id => {
      const piece = find(id);
      return piece ? [[id, piece]] : [];
    }),
  );

/** One of the player's generals as others would see him; nothing if he is gone. */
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
    ps: spelled(ps, soul => hero.ss_[soul]),
    pt: spelled(pt, tool => heroTool.get(tool)),
    pb: spelled(pb, each => book.getBks(each)),
    sy: spelled(psy, talisman => symbol.get(talisman)),
  };
}
