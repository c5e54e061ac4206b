import '../../src/engine/host/node';
import { App } from '../../src/core/App';
import { contributions } from '../../src/core/contributions';
import { GameData, type Tables } from '../../src/core/GameData';
import { modelsOf, startModules } from '../../src/core/module';
import book from '../../src/growth/books/module';
import artifact from '../../src/hero/gear/artifacts/module';
import type { Hero } from '../../src/hero/Hero';
import hero from '../../src/hero/module';
import bag from '../../src/player/bag/module';
import player from '../../src/player/module';
import { usePlatform } from '../../src/start/platform';
import { DebugPlatform } from '../../src/start/platforms/DebugPlatform';
import type { Result } from '../bench';
import { buildTables } from '../resource';

const HEROES = 500;
const ROUNDS = 15;
const FRAME_MS = 16;
/** The best equipment for each slot, and souls to which no better ones exist. */
const EQUIPS = { 1: 40_703, 2: 41_703, 3: 42_703, 4: 43_703 };
const SOULS = [60_004, 60_008, 60_012, 60_003, 60_007, 60_011, 60_002, 60_006, 60_010, 60_001];

/** Value of `booktype` for books that generals do not wear, because they only strengthen others. */
const FODDER = 3;

/** Gives all generals the best gear, so that each red dot checks all its conditions. */
function createHeroes(): void {
  const { avatar, bag, book } = App.UserData;
  const roster = App.UserData.hero;
  const tids = Object.keys(GameData.config['hero_base']!).map(Number);
  const books = Object.values(GameData.config['book_base']!).filter(({ booktype }) => booktype !== FODDER);
  const best = [1, 2, 3, 4, 5, 6, 7, 8].map(
    slot => books.filter(({ position }) => position === slot).sort((a, b) => b.quality - a.quality)[0],
  );
  let lastId = 0;
  const giveAll = <T>(list: readonly T[], make: (id: number, piece: T) => void) =>
    Object.fromEntries(
      list.map((piece, index) => {
        make(++lastId, piece);
        return [index + 1, lastId];
      }),
    );
  const souls: { id: number; tid: number }[] = [];
  const bks: typeof book.bookInfo.bks = {};
  const heroes = Array.from(
    { length: HEROES },
    (_, index): Hero => ({
      id: index + 1,
      tid: tids[index % tids.length]!,
      lv: 100,
      sg: 6,
      sr: 6 + (index % 6),
      lc: 0,
      pe: EQUIPS,
      ps: giveAll(SOULS, (id, tid) => souls.push({ id, tid })),
      pb: giveAll(best, (bid, row) => {
        bks[bid] = { bid, tid: row!.id, lv: row!.limit, exp: 0 };
      }),
    }),
  );
  avatar.initAvatarData({ l: 100, od: 100, rl: {} } as never);
  bag.dealWithBagData({ il: [{ i: 30_001, c: 5 }] });
  book.initBookData({ bks });
  roster.soulLoad({ ss: souls });
  roster.equipLoad({ es: [...Object.values(EQUIPS).map(i => ({ i, c: HEROES })), { i: 40_101, c: 9 }] });
  roster.update({ hs: heroes });
}

function measureOnce(): number {
  const start = performance.now();
  // The time serves as a count that differs in each round.
  App.UserData.bag.changeItem({ ui: [{ i: 30_001, c: Math.ceil(start) }], ue: [{ i: 40_101, c: 9 }] });
  for (const { id } of App.UserData.hero.hs) App.UserData.hero.getHeroRed(id);
  return performance.now() - start;
}

export async function run(): Promise<Result[]> {
  GameData.config = (await buildTables()) as Tables;
  usePlatform(new DebugPlatform());
  const modules = [player, bag, artifact, book, hero];
  for (const module of modules) contributions.add(module);
  startModules(modules);
  App.UserData.define(modelsOf(modules));
  createHeroes();
  const red = App.UserData.hero.hs.filter(({ id }) => App.UserData.hero.getHeroRed(id)).length;
  if (red > HEROES / 10) throw new Error(`${red} generals have a red dot, so too many checks end early`);
  const times = Array.from({ length: ROUNDS }, measureOnce).sort((a, b) => a - b);
  return [{ name: 'red dots of 500 generals, in frames', value: times[ROUNDS >> 1]! / FRAME_MS, limit: 1 }];
}
