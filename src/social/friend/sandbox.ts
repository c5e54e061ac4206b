import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { after, everyDay } from '../../../sandbox/life';
import { grant, isNew, pairs } from '../../../sandbox/player';
import { type Person, people, personOf } from '../../../sandbox/world';
import { social_init } from './tables';

const GIFT = social_init['sendPowerOnce']!.value;
const MAX_FRIENDS = Number(social_init['friendNum']!.value);
const HOUR = 3_600_000;
/** How long a player who is online takes to accept a request. */
const ONLINE_REPLY_MS = 15_000;
const CANDIDATES = 6;

const toFriend = ({ id, name, level, power, legionName, head, frame, title, online }: Person) => ({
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

type FriendRow = ReturnType<typeof toFriend>;

const initialState = () => ({
  f: people.slice(2, 12).map(toFriend),
  a: people.slice(20, 24).map(toFriend),
  b: people.slice(40, 42).map(toFriend),
  s: [] as number[],
  g: Object.fromEntries(people.slice(3, 7).map(({ id }) => [id, 0])) as Record<string, number>,
  sa: [] as number[],
  from: 12,
});

/** Returns the state of a new player, who has no friends yet, but some requests. */
const newPlayerState = () => ({ ...initialState(), f: [], b: [], g: {} });

function friendsState(player: Player) {
  player.state['friends'] ??= isNew(player) ? newPlayerState() : initialState();
  return player.state['friends'] as ReturnType<typeof initialState>;
}

/** Returns the friends who help the player. */
export const friendsOf = (player: Player): FriendRow[] => friendsState(player).f;

const flags = ({ a, g, f, s }: ReturnType<typeof initialState>) => ({
  ha: Number(a.length > 0),
  hg: Number(Object.values(g).includes(0)),
  hs: Number(s.length < f.length),
});

const idsOf = (tids: unknown): number[] => String(tids).split(',').map(Number);
const without = (list: FriendRow[], ids: number[]): FriendRow[] => list.filter(({ id }) => !ids.includes(id));

/** Accepts the player's request. If the other player had sent one too, it is removed. */
function befriend(player: Player, id: number): void {
  const own = friendsState(player);
  const who = personOf(id);
  if (!who || own.f.length >= MAX_FRIENDS || [...own.f, ...own.b].some(known => known.id === id)) return;
  own.f.push(toFriend(who));
  own.a = without(own.a, [id]);
  player.push(5451, { nf: [toFriend(who)], ra: [id], ...flags(own) });
}

/** Every day, friends send new gifts and can receive new ones. */
everyDay(player => {
  const own = friendsState(player);
  Object.assign(own, { s: [], g: Object.fromEntries(own.f.map(({ id }) => [id, 0])) });
  player.push(5452, { s: own.s, g: own.g, ...flags(own) });
});

export const answers: Answers = {
  5464: (_, player) => flags(friendsState(player)),
  5453: ({ ty }, player) => {
    const { f, b, s, g } = friendsState(player);
    const invited = ty === 1 && { iv: player.state['farm']?.iv ?? [] };
    return { f, b, s, g, ...flags(friendsState(player)), ...invited };
  },
  5454: ({ tid, ac }, player) => {
    const own = friendsState(player);
    const answered = own.a.filter(({ id }) => tid === -1 || id === Number(tid));
    const ra = answered.map(({ id }) => id);
    own.a = without(own.a, ra);
    if (ac) own.f.push(...answered);
    return { nf: ac ? answered : [], ra, ...flags(own) };
  },
  5455: ({ tids }, player) => {
    const own = friendsState(player);
    own.sa = [...new Set([...own.sa, ...idsOf(tids)])];
    for (const id of idsOf(tids)) {
      const wait = personOf(id)?.online ? ONLINE_REPLY_MS : HOUR;
      after(player, `answer of ${id}`, wait, () => befriend(player, id));
    }
    return { sa: own.sa };
  },
  5456: ({ tid }, player) => {
    const own = friendsState(player);
    own.f = without(own.f, [Number(tid)]);
    // The player can send him a new request.
    own.sa = own.sa.filter(id => id !== Number(tid));
    return { sa: own.sa, rf: tid, ...flags(own) };
  },
  5457: (_, player) => {
    const own = friendsState(player);
    const strangers = people.filter(({ id }) => !own.f.some(friend => friend.id === id));
    own.from = (own.from + CANDIDATES) % (strangers.length - CANDIDATES);
    return { rc: strangers.slice(own.from, own.from + CANDIDATES).map(toFriend), sa: own.sa };
  },
  5458: ({ name }) => {
    const found = people.find(who => who.name.includes(name));
    return found ? { se: toFriend(found) } : { state: 404 };
  },
  5459: ({ tids }, player) => {
    const own = friendsState(player);
    own.s = [...new Set([...own.s, ...idsOf(tids)])];
    return { s: own.s, ...flags(own) };
  },
  5460: ({ tids }, player) => {
    const own = friendsState(player);
    const taken = idsOf(tids).filter(id => own.g[id] === 0);
    for (const id of taken) own.g[id] = 1;
    const [{ k, v } = { k: 0, v: 0 }] = pairs(GIFT);
    return { g: own.g, ob: taken.length ? grant(player, [{ k, v: v * taken.length }]) : [], ...flags(own) };
  },
  5461: (_, player) => ({ a: friendsState(player).a }),
  5462: ({ tid }, player) => {
    const own = friendsState(player);
    const who = personOf(tid);
    if (!who) return { state: 404 };
    own.f = without(own.f, [who.id]);
    own.b = [...without(own.b, [who.id]), toFriend(who)];
    return { b: own.b, f: own.f };
  },
  5463: ({ tid }, player) => {
    const own = friendsState(player);
    own.b = without(own.b, [Number(tid)]);
    return { b: own.b };
  },
};

export const commands: Commands = {
  apply: {
    help: 'receive a friend request',
    run(player) {
      const own = friendsState(player);
      const who = people.find(({ id }) => ![...own.f, ...own.a, ...own.b].some(known => known.id === id));
      if (who) own.a.push(toFriend(who));
      player.push(5451, { a: own.a, ha: 1 });
    },
  },
};
