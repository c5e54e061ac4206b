import type { Player } from '../../sandbox/answers';
import { freeEquips, lineUpHeroes, powerIn, roster } from '../../sandbox/hero/roster';
import { kindOf, owned } from '../../sandbox/player';
import { App } from '../../src/core/App';
import { contributions } from '../../src/core/contributions';
import { sum } from '../../src/core/kv';
import { ui } from '../../src/core/ui';
import type { Hero } from '../../src/hero/Hero';
import { ItemConfig } from '../../src/ui';

/** Fields of a general that are compared. Both sides calculate the attributes themselves. */
const HERO_FIELDS = ['tid', 'lv', 'sg', 'sr', 'pe', 'pt', 'ps', 'pb', 'psy', 'pfy', 'paf'] as const;

/** Currencies that are counted only while there is a town to build, or while the player is in a legion. */
const TOWN_CURRENCIES = [38, 39, 40];
const LEGION_CURRENCIES = [8, 19];

/** Returns a general's fields as text. Empty slots of gear count as missing ones. */
const recordOf = (hero: Hero | undefined): string =>
  hero ? JSON.stringify(HERO_FIELDS.map(key => hero[key] ?? 0)).replace(/"\d+":(0|""|null),?|[{}]/g, '') : 'nobody';

/** The game's lists of items that have a record each, by the field in which the server sends them. */
const PIECE_LISTS: Record<string, () => object> = {
  us: () => App.UserData.hero.ss_,
  htl: () => App.UserData.heroTool.htvs,
  ub: () => App.UserData.book.bookInfo.bks,
  usb: () => App.UserData.symbol.sbs,
  uaf: () => App.UserData.artifact.as_,
  uw: () => App.UserData.guoqi.guoqiData.ws,
};
const PIECE_FIELDS = ['id', 'uid', 'bid', 'tid', 'lv', 'slv', 'plv', 'star'];

const listOf = (pieces: object): string =>
  Object.values(pieces)
    .map(piece => PIECE_FIELDS.map(key => piece[key] ?? '').join(' '))
    .sort()
    .join();

/** Returns the differences between the items, generals and combat power in the client and on the server. */
export function differences(player: Player): { what: string; difference: string }[] {
  const found: ReturnType<typeof differences> = [];
  const compare = (what: string, shown: unknown, held: unknown) => {
    if (shown !== held) found.push({ what, difference: `the client has ${shown}, the server ${held}` });
  };
  // For equipment, the game counts unused pieces only.
  const counts = new Map([...player.holdings, ...freeEquips(player)]);
  const uncounted = App.UserData.unio.getLegion() ? TOWN_CURRENCIES : [...TOWN_CURRENCIES, ...LEGION_CURRENCIES];
  const isCounted = (id: number) => !kindOf(id)?.record && !uncounted.includes(id) && contributions.isCounted(id);
  for (const [id, count] of counts) if (isCounted(id)) compare(`item ${id}`, contributions.held(id), count);
  for (const [id, count] of player.holdings)
    if (count > 0 && !ItemConfig.getItemData(id)) found.push({ what: `item ${id}`, difference: 'no table has it' });
  const records = [...roster(player), ...Object.keys(PIECE_LISTS).flatMap(member => owned(player, member))];
  const recordCounts = new Map(sum(records.map(({ tid }) => ({ k: tid, v: 1 }))).map(({ k, v }) => [k, v]));
  for (const id of new Set([...player.holdings.keys(), ...recordCounts.keys()])) {
    const [count, existing] = [player.holdings.get(id) ?? 0, recordCounts.get(id) ?? 0];
    if (kindOf(id)?.record && count !== existing)
      found.push({ what: `item ${id}`, difference: `the server counts ${count}, but has ${existing}` });
  }
  const { hero, avatar } = App.UserData;
  const generals = new Map(roster(player).map(general => [general.id, general]));
  for (const id of new Set([...generals.keys(), ...hero.hs.map(general => Number(general.id))]))
    compare(`general ${id}`, recordOf(hero.get(id)), recordOf(generals.get(id)));
  for (const [member, clientPieces] of Object.entries(PIECE_LISTS))
    compare(member, listOf(clientPieces()), listOf(owned(player, member)));
  // During a fight, the client shows no change that might reveal the result.
  if (!ui.fighting()) compare('combat power', avatar.avatarInfo.s, player.record.s);
  for (const general of lineUpHeroes(player))
    compare(
      `combat power of general ${general.id}`,
      hero.heroVo.get(general.id).getAllPower(),
      powerIn(player, general),
    );
  compare('level', avatar.avatarInfo.l, player.record.l);
  compare('experience', avatar.avatarInfo.e, player.record.e);
  return found;
}
