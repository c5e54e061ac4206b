import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { phases } from '../../../sandbox/life';
import { grant, pairs } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { enemiesOf, fallen, fightOf } from '../../battle/sandbox';
import { sum } from '../../core/kv';
import { DAY_S } from '../../engine/time';
import { pavilion_base, pavilion_init } from './tables';

/** Stars by storey and checkpoint. */
type Results = Record<number, Record<number, number>>;
type Row = (typeof pavilion_base)[number];

const ALL_STARS = 3;
const rows: Row[] = Object.values(pavilion_base);

/** Results, the best total of stars in any week, and how many storeys can be cleared without a fight. */
interface Progress {
  nd: Results;
  m: number;
  s: number;
}

/** Returns how many storeys a player of this level can clear without a fight. */
const easyStoreys = (level: number): number => Math.max(0, Math.floor((level - 28) / 6));

const starsIn = (nd: Results): number =>
  Object.values(nd)
    .flatMap(stars => Object.values(stars))
    .reduce((sum, stars) => sum + stars, 0);

function progressOf(player: Player): Progress {
  player.state['pavilion'] ??= initialProgress(player);
  return player.state['pavilion'];
}

/** Returns the initial results: most of the storeys that are easy for the player are cleared already. */
function initialProgress(player: Player): Progress {
  const s = easyStoreys(player.record.l);
  const nd: Results = {};
  for (const [index, row] of rows.entries())
    if (row.storey < s || (row.storey === s && row.checkpoint < 3))
      storeResult(nd, row, index % 4 === 3 ? 2 : ALL_STARS);
  return { nd, s, m: starsIn(nd) };
}

/** Each week begins without results. The storeys below the highest one that the player has ever won need no fights. */
const season = phases('pavilion', { running: Number(pavilion_init['days']!.value) * DAY_S }, player => {
  const progress = progressOf(player);
  const won = rows.filter(({ storey, checkpoint }) => progress.nd[storey]?.[checkpoint]);
  const s = Math.max(progress.s, ...won.map(({ storey }) => storey - 1));
  player.state['pavilion'] = { ...progress, nd: {}, s };
  player.push(6084, recordOf(player));
});

const recordOf = (player: Player) => ({ ...progressOf(player), cd: season.left(player) });

/** Keeps the better result, and returns the change. */
function storeResult(nd: Results, { storey, checkpoint }: Row, stars: number): Results {
  const best = Math.max(stars, nd[storey]?.[checkpoint] ?? 0);
  nd[storey] = { ...nd[storey], [checkpoint]: best };
  return { [storey]: { [checkpoint]: best } };
}

const isOpen = (nd: Results, row: Row): boolean => {
  const before = rows[rows.indexOf(row) - 1];
  return !before || Boolean(nd[before.storey]?.[before.checkpoint]);
};

export const answers: Answers = {
  6081: (_, player) => recordOf(player),
  6082: ({ tier, card, hids }, player) => {
    const progress = progressOf(player);
    const row = rows.find(({ storey, checkpoint }) => storey === tier && checkpoint === card);
    if (!row || !isOpen(progress.nd, row) || progress.nd[tier]?.[card] === ALL_STARS) return NOT_ENOUGH;
    const fr = fightOf(player, hids, enemiesOf(row.npc), { type: 26 });
    const yp = { k: tier, v: card };
    if (!fr.w) return { fr, yp, sr: 0, ob: [] };
    const lost = fallen(fr, hids);
    const sr = Math.max(1, ...pairs(row.starnumber).map(({ k: allowed, v: star }) => (lost <= allowed ? star : 0)));
    const isFirst = !progress.nd[tier]?.[card];
    const snd = storeResult(progress.nd, row, sr);
    progress.m = Math.max(progress.m, starsIn(progress.nd));
    return { fr, yp, sr, snd, m: progress.m, ob: isFirst ? grant(player, pairs(row.reward)) : [] };
  },
  6083: ({ tier }, player) => {
    const progress = progressOf(player);
    const uncleared = rows.filter(
      ({ storey, checkpoint }) =>
        storey <= progress.s && (!tier || storey === tier) && !progress.nd[storey]?.[checkpoint],
    );
    if (!uncleared.length) return NOT_ENOUGH;
    for (const row of uncleared) storeResult(progress.nd, row, ALL_STARS);
    progress.m = Math.max(progress.m, starsIn(progress.nd));
    const ob = grant(player, sum(...uncleared.map(({ reward }) => pairs(reward))));
    const t = [new Set(uncleared.map(({ storey }) => storey)).size, uncleared.length, uncleared.length * ALL_STARS];
    return { nd: progress.nd, m: progress.m, ob, t };
  },
};

export const commands: Commands = {
  pavilion: {
    help: 'STOREYS [EASY]   set the number of cleared storeys, and how many can be cleared without a fight',
    run(player, cleared = '0', s = cleared) {
      const nd: Results = {};
      for (const row of rows) if (row.storey <= Number(cleared)) storeResult(nd, row, ALL_STARS);
      Object.assign(progressOf(player), { nd, s: Number(s), m: starsIn(nd) });
      player.push(6084, recordOf(player));
    },
  },
};

/** A storey, and the result of clearing storeys without fights. */
export const viewArgs = { 49601: '1', 49602: '[{ k: 2, v: 52000 }, { k: 30201, v: 12 }], false, [2, 7, 21]' };
