import { beforeEach, expect, test, vi } from 'vitest';
import { score } from '../../sandbox/hero/strength';
import { startGame } from '../../testing/game';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { LoginEvent } from '../core/LoginEvent';
import { BookProxy } from '../growth/books/BookProxy';
import { AvatarProxy } from '../player/AvatarProxy';
import { BagProxy } from '../player/bag/BagProxy';
import { lineUps } from './contributions';
import { ArtifactProxy } from './gear/artifacts/ArtifactProxy';
import type { Hero } from './Hero';
import { HeroConfig } from './HeroConfig';
import { HeroEvent } from './HeroEvent';
import { HeroProxy } from './HeroProxy';
import { HeroUtils } from './HeroUtils';

const LEVEL_PUSH = 2508;
const RECORDS_PUSH = 2527;

const game = await startGame();
const proxy = HeroProxy.inst();
const hero = () => App.UserData.hero;
const named = (name: string): Hero => hero().hs.find(({ tid }) => HeroConfig.hero_base[tid]?.name === name)!;

/** The shown line-up: ids of generals by position. Tests fill it. */
let shown: Record<number, number> = {};
Object.assign(lineUps(), {
  shown: () => shown,
  heroes: () => Object.values(shown).filter(Boolean),
  alone: () => false,
  aloneIn: () => undefined,
  release: () => {},
  formation: () => [],
});

beforeEach(async () => {
  shown = {};
  App.UserData.reset();
  await AvatarProxy.inst().loadReq();
  await Promise.all([
    proxy.load(),
    proxy.equipLoad(),
    proxy.soulLoad(),
    proxy.fateLoad(),
    BagProxy.inst().bagReq(),
    BookProxy.inst().loadReq(),
    ArtifactProxy.inst().load(),
  ]);
  App.EventMgr.event(LoginEvent.LOGIN_END);
  game.toasts.length = 0;
});

test('loads the roster, and calculates combat power', () => {
  expect(Object.keys(HeroConfig.hero_base)).toHaveLength(100);
  const { id, tid, tav, s } = named('诸葛亮');
  const vocationBonus = hero().vav![HeroConfig.hero_base[tid]!.vocation]!;
  const ats = GameUtils.mergekvs(
    [],
    [...Object.values(tav!), ...Object.values(hero().tav!), vocationBonus].flatMap(source => source.ats),
  );
  expect(hero().heroVo.get(id).getAllPower()).toBe(score(ats) + s!);
  expect(hero().heroVo.get(-1).getAllPower()).toBe(0);
  expect(hero().heroVo.get(-1).fenv.attribute).toEqual([]);
  expect(named('关羽').sr).toBeGreaterThan(HeroConfig.wakeStar);
});

test('moves a piece from one general to another, and frees it when it is taken off', async () => {
  const [one, two] = [named('关羽'), named('赵云')];
  const soul = Object.keys(hero().ss_).map(Number)[0]!;
  const book = Object.values(App.UserData.book.bookInfo.bks)[0]!.bid;
  await proxy.soulPut(one.id, 1, soul);
  await proxy.soulPut(two.id, 2, soul);
  expect([one.ps, two.ps, hero().wearSouls]).toEqual([{}, { 2: soul }, { [soul]: two.id }]);
  await proxy.soulPutOff(two.id, 2);
  expect(hero().wearSouls).toEqual({});
  await proxy.heroBookPutonReq(one.id, book);
  await proxy.heroBookPutonReq(two.id, book);
  expect(hero().wearBooks).toEqual({ [book]: two.id });
  await proxy.heroFatePutonReq(one.id, 101, 1);
  expect(hero().wearFates).toEqual({ 101: one.id });
  // Two toasts for souls put on, one for a soul taken off, and one for a fate.
  expect(game.toasts).toEqual([7908, 7908, 7907, 17516].map(text => App.tr(text)));
});

test('worn equipment does not count as free', async () => {
  const free = hero().getEquipCount(40_101);
  const plain = named('黄盖');
  await proxy.equipPut(plain.id, 40_101);
  expect([plain.pe, hero().getEquipCount(40_101)]).toEqual([{ 1: 40_101 }, free - 1]);
  await proxy.equipAllPutOff(plain.id);
  expect(hero().getEquipCount(40_101)).toBe(free);
  // The records may disagree: here, three generals wear a piece of which the player owns two.
  hero().es = [{ i: 40_001, c: 2 }];
  for (const each of hero().hs.slice(0, 3)) each.pe = { 1: 40_001 };
  hero().updateEquips_();
  expect([hero().getEquipCount(40_001), hero().es_[40_001]]).toEqual([0, undefined]);
});

test('an upgrade costs the displayed price and raises combat power', async () => {
  const liu = named('刘备');
  const before = hero().heroVo.get(liu.id).getAllPower();
  const cost = hero().getUpgradeConsume(liu.id);
  const coins = App.UserData.avatar.coin;
  const { lv } = liu;
  proxy.upgrade(liu.id);
  await game.settle();
  expect(liu.lv).toBeGreaterThan(lv);
  expect(App.UserData.avatar.coin).toBe(coins - cost[0]!.v);
  expect(hero().heroVo.get(liu.id).getAllPower()).toBeGreaterThan(before);
  // An outdated message arrives late.
  game.push(LEVEL_PUSH, { hid: liu.id, lv: 1, t: 1 });
  await game.settle();
  expect(liu.lv).toBeGreaterThan(lv);
});

test('a star removes the consumed general from the roster', async () => {
  const [one, other] = hero().hs.filter(({ tid }) => HeroConfig.hero_base[tid]!.name === '颜良');
  const third = named('文丑');
  const events: unknown[] = [];
  App.EventMgr.once(HeroEvent.UPSTAR_FIN, ({ data }) => events.push(data));
  expect(HeroUtils.getUpstarProgress(one!.tid, 4, one!.id)).toEqual({ own: 1, v: 1 });
  // This star needs a copy of the same general, so the server refuses another one.
  expect(await proxy.upstar(one!.id, String(third.id))).toBeUndefined();
  await proxy.upstar(one!.id, String(other!.id));
  expect([one!.sr, hero().get(other!.id), events]).toEqual([4, undefined, [one!.id]]);
  expect(hero().getHaveD(4)).toBeGreaterThan(0);
  // Stars may also rise without a request: when the boundary shares its levels, or by a push.
  const risen = () => [7, 8].map(star => hero().atStar(star).length);
  const before = risen();
  hero().shareLvInfo([{ id: third.id, sr: 7 }]);
  expect(risen()).toEqual([before[0]! + 1, before[1]]);
  game.push(RECORDS_PUSH, { ul: [{ id: third.id, sr: 8 }] });
  await game.settle();
  expect(risen()).toEqual([before[0], before[1]! + 1]);
});

test('of several quick changes, only the gains of the general who changed last are shown', async () => {
  const messages: unknown[] = [];
  App.EventMgr.once(HeroEvent.ATTRIBUTE_CHANGED, ({ data }) => messages.push(data));
  const timer = vi.spyOn(App.TimerManager, 'doTimer').mockImplementation(() => undefined);
  const [one, two] = hero().hs;
  for (const [each, extraAttack] of [
    [one!, 60],
    [two!, 7],
  ] as const) {
    // Attribute 103 is a part of the attack, which is attribute 100.
    each.tav![99] = { ats: [{ k: 103, v: extraAttack }] };
    hero().heroVo.markUpdate(each.id);
    hero().heroVo.get(each.id).getAllPower();
  }
  const [, , method, owner] = timer.mock.lastCall!;
  (method as () => void).call(owner);
  expect(messages).toEqual([[{ k: 100, v: 7 }]]);
  expect(hero().heroVo.changing.size).toBe(0);
  timer.mockRestore();
});

test('members of the shown line-up strengthen each other', () => {
  const [guan, zhao] = [named('关羽'), named('赵云')];
  const alone = hero().heroVo.get(zhao.id).getAllPower();
  shown = { 1: guan.id, 2: zhao.id, 3: 0, 4: 99_999 };
  hero().checkUpdateAttr(guan.id);
  expect(hero().heroVo.get(zhao.id).getAllPower()).toBeGreaterThan(alone);
  const { heroVo } = hero();
  expect(hero().getLayoutPower(shown)).toBe(heroVo.get(guan.id).getAllPower() + heroVo.get(zhao.id).getAllPower());
  expect(HeroUtils.getLayoutHeroPower(zhao, hero())).toBe(alone);
  // After a rebirth or replacement, a general gives the others only his new bonuses.
  hero().replace({ ...guan, cav: {} });
  expect(hero().heroVo.get(zhao.id).getAllPower()).toBe(alone);
});

test('the progress to a star counts each general once, strict requirements first, without locked ones', () => {
  const row = HeroConfig.hero_star[5]!;
  const { material } = row;
  const make = (id: number, name: string, more: Partial<Hero> = {}): Hero => ({
    id,
    tid: named(name).tid,
    lv: 1,
    sg: 0,
    sr: 5,
    lc: 0,
    ...more,
  });
  const zhao = named('赵云').tid;
  /** Returns "available/required" generals. `needs` has "kind,star,count" for each requirement, see `HeroConst`. */
  const progress = (heroes: Hero[], needs: string, id?: number) => {
    const before = hero().hs;
    row.material = needs;
    hero().hs = heroes;
    const { own, v } = HeroUtils.getUpstarProgress(zhao, 6, id);
    row.material = material;
    hero().hs = before;
    return `${own}/${v}`;
  };
  const self = make(1, '赵云');
  const copy = make(2, '赵云', { lc: 1 });
  const others = [make(3, '曹操'), make(4, '孙权'), make(5, '吕布', { lc: 1 }), make(6, '吕布', { sr: 4 })];
  shown = { 1: 4 };
  const found = [
    progress([self, copy, ...others], '1,5,1;3,5,2', 1),
    progress([self, make(2, '赵云')], '3,5,1;1,5,1', 1),
    // Without an id, the general who gains the star is counted too.
    progress([self, copy], '1,5,1'),
    progress([self, ...others], '2,5,1', 1),
    progress([self], '', 1),
  ];
  expect(found).toEqual(['2/3', '1/2', '2/2', '0/1', '-1/0']);
});

test('all requests for a general succeed with their toast', async () => {
  const [guan, zhao, cao] = [named('关羽'), named('赵云'), named('曹操')];
  const liao = named('廖化');
  // A request without a toast has 0 instead of the text id.
  const cases: [name: string, answer: Promise<any>, toast: number][] = [
    ['lock', proxy.lock(cao.id), 1504],
    ['expand', proxy.expand(), 1502],
    ['best equipment', proxy.equipAllPut(liao.id), 1509],
    ['merge', proxy.equipCompose(40_102, 1), 0],
    ['train', proxy.trainHeroReq(guan.id, 1), 17836],
    ['use pellets', proxy.heroBatchEatPellet(guan.id, 30_211), 17837],
    ['practise', proxy.practiceHeroReq(guan.id), 17838],
    ['draw a fate', proxy.fataAstologyReq(1), 0],
    ['raise the fates', proxy.upRankHeroFateReq(), 19116],
    ['next star', proxy.getNextStarAttr(zhao.id), 0],
    ['artifact', proxy.artifactPut(guan.id, Number(Object.keys(App.UserData.artifact.as_)[0])), 0],
    ['release', proxy.decompose(String(named('周仓').id)), 0],
    ['rebirth', proxy.heroRebirthReq(zhao.id, 2), 0],
  ];
  for (const [name, answer, toast] of cases) {
    expect([name, Boolean(await answer)]).toEqual([name, true]);
    if (toast) expect(game.toasts).toContain(App.tr(toast));
  }
  const practice = guan.ppv!.pl;
  const counts = { lock: cao.lc, expansions: hero().c, practice, fates: hero().fi, reborn: hero().get(zhao.id)!.lv };
  expect(counts).toEqual({ lock: 1, expansions: 1, practice: 1, fates: 1, reborn: 1 });
  expect(named('周仓')).toBeUndefined();
});

test('finds better gear for each slot', () => {
  const plain = named('黄盖');
  /** Whether there is a better piece for slot 1, and whether "equip best" would change anything. */
  const findsBetter = (pe: Record<number, number>, free: Record<number, number>) => {
    plain.pe = pe;
    hero().es = [
      ...Object.values(pe).map(i => ({ i, c: 1 })),
      ...Object.entries(free).map(([i, c]) => ({ i: Number(i), c })),
    ];
    hero().hs = [plain];
    return [hero().canEquipByHeroSlot(plain.id, 1), hero().canOneEquipByHeroId(plain.id)];
  };
  // The third digit of an id is the quality, the last one the star. "Equip best" ignores stars.
  expect(findsBetter({ 1: 40_301 }, { 40302: 1 })).toEqual([true, false]);
  expect(findsBetter({ 1: 40_301 }, { 40401: 1 })).toEqual([true, true]);
  expect(findsBetter({ 1: 40_301 }, { 40201: 5, 40601: 0 })).toEqual([false, false]);
  expect(findsBetter({}, { 40101: 1 })).toEqual([true, true]);
  expect(hero().canEquipMergeById(40_102)).toBe(false);

  /** Whether the general could wear one of the souls in the slots 1, 2 and 4. */
  const canWearSoul = (sr: number, ps: Record<number, number>, souls: [id: number, tid: number][]) => {
    Object.assign(plain, { sr, ps });
    hero().soulLoad({ ss: souls.map(([id, tid]) => ({ id, tid })) });
    return [1, 2, 4].map(slot => hero().canSoulWear(plain.id, slot));
  };
  // The fourth slot opens at level 70. A general cannot wear two souls of the same type.
  expect(canWearSoul(HeroConfig.soulStar - 1, {}, [[1, 60_001]])).toEqual([false, false, false]);
  expect(canWearSoul(HeroConfig.soulStar, {}, [[1, 60_001]])).toEqual([true, true, false]);
  expect(
    canWearSoul(HeroConfig.soulStar, { 1: 1 }, [
      [1, 60_001],
      [2, 60_001],
    ]),
  ).toEqual([false, false, false]);
  expect(
    canWearSoul(HeroConfig.soulStar, { 1: 1 }, [
      [1, 60_001],
      [2, 60_002],
    ]),
  ).toEqual([true, true, false]);

  const canWearFate = (sr: number) => {
    plain.sr = sr;
    hero().fataDataLoad({ fs: [101] });
    return [1, 2, 3].map(slot => hero().getIsCanWearFate(plain.id, slot));
  };
  App.UserData.avatar.avatarInfo.l = 100;
  expect([canWearFate(9), canWearFate(10)]).toEqual([
    [true, false, false],
    [true, true, false],
  ]);
  // The player has drawn seven times from the first fate pool. Each draw has its own price.
  hero().at = { 1: 7 };
  expect(hero().getAllFateActiveUseItemCount()).toBe(10 + 20 + 30 + 40 + 50 + 50 + 50);
});
