import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { after, everyDay } from '../../../sandbox/life';
import { grant, isNew, pairs } from '../../../sandbox/player';
import { type Person, people, personOf } from '../../../sandbox/world';
import { social_init } from './tables';

const GIFT = social_init['sendPowerOnce']!.value;
const MOST = Number(social_init['friendNum']!.value);
const HOUR = 3_600_000;
/** How long a player who is online takes to accept a request. */
const PROMPT_MS = 15_000;
const CANDIDATES = 6;

const brief = ({ id, name, level, power, legionName, head, frame, title, online }: Person) => ({
  id,
  n: name,
  lv: level,
  s: power,
  ln: legionName || undefined,
  h: head,
  hb: frame,
  tl: title,
  lo: online ? 0 : (id % 50) * HOUR,
});

type Brief = ReturnType<typeof brief>;

const start = () => ({
  f: people.slice(2, 12).map(brief),
  a: people.slice(20, 24).map(brief),
  b: people.slice(40, 42).map(brief),
  s: [] as number[],
  g: Object.fromEntries(people.slice(3, 7).map(({ id }) => [id, 0])) as Record<string, number>,
  sa: [] as number[],
  from: 12,
});

/** Returns the state of a new player, who has no friends yet, but some requests. */
const alone = () => ({ ...start(), f: [], b: [], g: {} });

function circle(player: Player) {
  player.state['friends'] ??= isNew(player) ? alone() : start();
  return player.state['friends'] as ReturnType<typeof start>;
}

/** Returns the friends who help the player. */
export const friendsOf = (player: Player): Brief[] => circle(player).f;

const flags = ({ a, g, f, s }: ReturnType<typeof start>) => ({
  ha: Number(a.length > 0),
  hg: Number(Object.values(g).includes(0)),
  hs: Number(s.length < f.length),
});

const idsOf = (tids: unknown): number[] => String(tids).split(',').map(Number);
const without = (list: Brief[], ids: number[]): Brief[] => list.filter(({ id }) => !ids.includes(id));

/** Accepts the player's request. If the other player had sent one too, it is removed. */
function befriend(player: Player, id: number): void {
  const own = circle(player);
  const who = personOf(id);
  if (!who || own.f.length >= MOST || [...own.f, ...own.b].some(known => known.id === id)) return;
  own.f.push(brief(who));
  own.a = without(own.a, [id]);
  player.push(5451, { nf: [brief(who)], ra: [id], ...flags(own) });
}

/** Every day, friends send new gifts and can receive new ones. */
everyDay(player => {
  const own = circle(player);
  Object.assign(own, { s: [], g: Object.fromEntries(own.f.map(({ id }) => [id, 0])) });
  player.push(5452, { s: own.s, g: own.g, ...flags(own) });
});

export const answers: Answers = {
  5464: (_, player) => flags(circle(player)),
  5453: ({ ty }, player) => {
    const { f, b, s, g } = circle(player);
    const invited = ty === 1 && { iv: player.state['farm']?.iv ?? [] };
    return { f, b, s, g, ...flags(circle(player)), ...invited };
  },
  5454: ({ tid, ac }, player) => {
    const own = circle(player);
    const answered = own.a.filter(({ id }) => tid === -1 || id === Number(tid));
    const ra = answered.map(({ id }) => id);
    own.a = without(own.a, ra);
    if (ac) own.f.push(...answered);
    return { nf: ac ? answered : [], ra, ...flags(own) };
  },
  5455: ({ tids }, player) => {
    const own = circle(player);
    own.sa = [...new Set([...own.sa, ...idsOf(tids)])];
    for (const id of idsOf(tids)) {
      const wait = personOf(id)?.online ? PROMPT_MS : HOUR;
      after(player, `answer of ${id}`, wait, () => befriend(player, id));
    }
    return { sa: own.sa };
  },
  5456: ({ tid }, player) => {
    const own = circle(player);
    own.f = without(own.f, [Number(tid)]);
    // The player can send him a new request.
    own.sa = own.sa.filter(id => id !== Number(tid));
    return { sa: own.sa, rf: tid, ...flags(own) };
  },
  5457: (_, player) => {
    const own = circle(player);
    const strangers = people.filter(({ id }) => !own.f.some(friend => friend.id === id));
    own.from = (own.from + CANDIDATES) % (strangers.length - CANDIDATES);
    return { rc: strangers.slice(own.from, own.from + CANDIDATES).map(brief), sa: own.sa };
  },
  5458: ({ name }) => {
    const found = people.find(who => who.name.includes(name));
    return found ? { se: brief(found) } : { state: 404 };
  },
  5459: ({ tids }, player) => {
    const own = circle(player);
    own.s = [...new Set([...own.s, ...idsOf(tids)])];
    return { s: own.s, ...flags(own) };
  },
  5460: ({ tids }, player) => {
    const own = circle(player);
    const taken = idsOf(tids).filter(id => own.g[id] === 0);
    for (const id of taken) own.g[id] = 1;
    const [{ k, v } = { k: 0, v: 0 }] = pairs(GIFT);
    return { g: own.g, ob: taken.length ? grant(player, [{ k, v: v * taken.length }]) : [], ...flags(own) };
  },
  5461: (_, player) => ({ a: circle(player).a }),
  5462: ({ tid }, player) => {
    const own = circle(player);
    const who = personOf(tid);
    if (!who) return { state: 404 };
    own.f = without(own.f, [who.id]);
    own.b = [...without(own.b, [who.id]), brief(who)];
    return { b: own.b, f: own.f };
  },
  5463: ({ tid }, player) => {
    const own = circle(player);
    own.b = without(own.b, [Number(tid)]);
    return { b: own.b };
  },
};

export const commands: Commands = {
  apply: {
    help: 'receive a friend request',
    run(player) {
      const own = circle(player);
      const who = people.find(({ id }) => ![...own.f, ...own.a, ...own.b].some(known => known.id === id));
      if (who) own.a.push(brief(who));
      player.push(5451, { a: own.a, ha: 1 });
    },
  },
};
