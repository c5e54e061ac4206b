import { item_base } from '../../../resource/config/item';
import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { sharedBonuses, updateSharedAttributes } from '../../../sandbox/hero/roster';
import { after, everyDay, now, simulate, until } from '../../../sandbox/life';
import { grant, isNew, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { people } from '../../../sandbox/world';
import { sum } from '../../core/kv';
import { MINUTE_MS } from '../../engine/time';
import { say } from '../../social/chat/sandbox';
import { soulcard_card, soulcard_deck, soulcard_init, soulcard_soulglory } from './tables';

export const startingItems = '30331:60;30332:46;30333:8;30334:30;30335:320';

/** Type of chat messages that are made from a template. */
const SHARED_MESSAGE = 4;
/** Chat channel. */
const WORLD = 2;
/** Chat template for requests of items. */
const REQUEST_TEMPLATE = 21;
/** How long a player must wait between two requests. */
const REQUEST_PAUSE_MS = 5 * MINUTE_MS;
/** How long it takes until another player gives what the player has asked for. */
const HELP_MS = 20_000;
/** Reply if another player has already fulfilled the request. */
const ALREADY_GIVEN = { state: 1691 };
/** Source under which all generals receive the bonuses of decks. */
const SOURCE = 22;

/** Whether an achievement is completed (`f`), whether its reward was claimed (`r`), and the progress. */
interface Achievement {
  f: number;
  r: number;
  p: number;
}

interface Catalog {
  /** Number of each card, and the stars of decks. */
  cp: Record<number, number>;
  ds: Record<number, number>;
  /** How often the player has given and asked today. */
  g: number;
  pg: number;
  /** Pinned decks, and qualities whose red dots are hidden. */
  t: number[];
  nr: number[];
  /** Achievements by id. */
  ms: Record<number, Achievement>;
  /** How many cards the player has merged, and when the next request is allowed. */
  merged: number;
  next: number;
  /** Fulfilled requests, each with its player, item and time. */
  fulfilled: string[];
}

const decks = Object.values(soulcard_deck);
const achievementRow = (id: number) => soulcard_soulglory[id]!;

/** Returns the progress of an achievement: cards merged, or decks of a country. */
function progress({ merged, ds }: Catalog, id: number): number {
  const { country } = achievementRow(id);
  return country ? decks.filter(deck => deck.cardcountry === country && ds[deck.id]).length : merged;
}

function updateAchievements(catalog: Catalog): Record<number, Achievement> {
  const changed: Record<number, Achievement> = {};
  for (const { id, value } of Object.values(soulcard_soulglory)) {
    const p = progress(catalog, id);
    if (catalog.ms[id]?.p === p) continue;
    catalog.ms[id] = changed[id] = { r: catalog.ms[id]?.r ?? 0, p, f: Number(p >= value) };
  }
  return changed;
}

function catalogOf(player: Player): Catalog {
  if (!player.state['soulCards']) {
    const threeOfEach = (deck: number) =>
      Object.fromEntries(soulcard_deck[deck]!.hero.split(';').map(card => [card, 3]));
    const returningPlayer = {
      cp: { ...threeOfEach(201), ...threeOfEach(101) },
      ds: { 201: 2, 202: 1, 104: 1 },
      merged: 12,
      t: [202],
    };
    player.state['soulCards'] = {
      ...(isNew(player) ? { cp: {}, ds: {}, merged: 0, t: [] } : returningPlayer),
      g: 0,
      pg: 0,
      nr: [],
      ms: {},
      next: 0,
      fulfilled: [],
    } satisfies Catalog;
    updateAchievements(player.state['soulCards']);
  }
  return player.state['soulCards'];
}

sharedBonuses[SOURCE] = player =>
  sum(
    ...Object.entries(catalogOf(player).ds).map(([deck, star]) =>
      pairs(String((soulcard_deck[Number(deck)] as unknown as Record<string, string>)[`attrplus${star}`] ?? '')),
    ),
  );

const sendAchievements = (player: Player): void => {
  const sm = updateAchievements(catalogOf(player));
  if (Object.keys(sm).length) player.push(6507, { sm });
};

everyDay(player => {
  Object.assign(catalogOf(player), { g: 0, pg: 0 });
  player.push(6507, { g: 0, pg: 0 });
});

const postRequest = (player: Player, channel: number, who: number, item: number): void =>
  say(player, channel, who, SHARED_MESSAGE, { temp: REQUEST_TEMPLATE, f: [item_base[item]!.name], ts: { 0: [item] } });

/** Other players ask for items from time to time. */
simulate('soul card wishes', 10 * MINUTE_MS, (player, random) => {
  const who = people[Math.floor(random() * people.length)]!;
  if (!isNew(player)) postRequest(player, WORLD, who.id, 30_331 + Math.floor(random() * 4));
});

const keyOf = ({ reciveId, itemId, time }: { reciveId: number; itemId: number; time: number }) =>
  [reciveId, itemId, time].join();

export const answers: Answers = {
  6501: (_, player) => {
    const { merged, next, fulfilled, ...record } = catalogOf(player);
    return { ...record, cd: until(next) };
  },
  6502: ({ id }, player) => {
    const catalog = catalogOf(player);
    const card = soulcard_card[id];
    if (!card || !take(player, pairs(card.material))) return NOT_ENOUGH;
    catalog.cp[id] = (catalog.cp[id] ?? 0) + 1;
    catalog.merged++;
    queueMicrotask(() => sendAchievements(player));
    return { id, ob: grant(player, pairs(card.gift)) };
  },
  6503: ({ id }, player) => {
    const { cp, ds } = catalogOf(player);
    const deck = soulcard_deck[id];
    const star = ds[id] ?? 0;
    const needed = deck?.consume.split(';')[star]?.split(':')[1]?.split(',').map(Number);
    const cards = deck?.hero.split(';').map(Number) ?? [];
    if (!needed || cards.some((card, index) => (cp[card] ?? 0) < needed[index]!)) return NOT_ENOUGH;
    for (const [index, card] of cards.entries()) cp[card]! -= needed[index]!;
    ds[id] = star + 1;
    updateSharedAttributes(player);
    queueMicrotask(() => sendAchievements(player));
    return { idStar: { k: id, v: star + 1 }, cp };
  },
  6504: ({ itemId, channel }, player) => {
    const catalog = catalogOf(player);
    if (catalog.next > now() || catalog.pg >= Number(soulcard_init['get']!.value)) return NOT_ENOUGH;
    catalog.pg++;
    catalog.next = now() + REQUEST_PAUSE_MS;
    postRequest(player, channel, player.record.id, itemId);
    player.push(6507, { pg: catalog.pg });
    after(player, 'soul card gift', HELP_MS, () => grant(player, [{ k: itemId, v: 1 }]));
    return { cd: REQUEST_PAUSE_MS };
  },
  6505: (wish, player) => {
    const catalog = catalogOf(player);
    if (catalog.fulfilled.includes(keyOf(wish))) return ALREADY_GIVEN;
    if (catalog.g >= Number(soulcard_init['give']!.value) || !take(player, [{ k: wish.itemId, v: 1 }]))
      return NOT_ENOUGH;
    catalog.fulfilled.push(keyOf(wish));
    catalog.g++;
    return { g: catalog.g, ob: grant(player, pairs('1:5')) };
  },
  6506: ({ taskId }, player) => {
    const achievement = catalogOf(player).ms[taskId];
    if (!achievement?.f || achievement.r) return NOT_ENOUGH;
    achievement.r = 1;
    return { sm: { [taskId]: achievement }, ob: grant(player, pairs(achievementRow(taskId).reward)) };
  },
  6508: ({ top }, player) => {
    const catalog = catalogOf(player);
    catalog.t = catalog.t.includes(top) ? catalog.t.filter(id => id !== top) : [...catalog.t, top];
    return { t: catalog.t };
  },
  6509: ({ qualitys }, player) => {
    catalogOf(player).nr = String(qualitys).split(';').filter(Boolean).map(Number);
    return { nr: catalogOf(player).nr };
  },
  6510: (wish, player) => (catalogOf(player).fulfilled.includes(keyOf(wish)) ? ALREADY_GIVEN : {}),
};

export const commands: Commands = {
  wish: {
    help: '[ITEM]   let another player ask for material in the world chat; "met" fulfils all requests so far',
    run(player, item = '30331') {
      const catalog = catalogOf(player);
      if (item !== 'met') postRequest(player, WORLD, people[7]!.id, Number(item));
      else
        for (const { s, st, ts } of player.state['chat'].msgs) if (ts) catalog.fulfilled.push([s, ts[0][0], st].join());
    },
  },
};

export const viewArgs = {
  51103: '201, 201',
  51104: '201',
  51107: `{ receiveName: '${people[7]!.name}', receiveId: ${people[7]!.id}, itemId: 30331, time: 0 }`,
};
