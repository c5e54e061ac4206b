import { numbered } from '../../../../resource/config/_rows';
import type { Answers } from '../../../../sandbox/answers';
import { rankByCount } from '../../../../sandbox/board';
import { grant, isNew, type Pairs, pairs, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, INVALID_REQUEST, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { activityOf, mailRankRewards, serveActivity, shuffled } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_079;
/** Type of the ranking by points. */
const RANKING = 35;
/** Points needed for the first place. */
const TOP_POINTS = 2600;
/** Number of cards, and how many of them must be turned before the player can shuffle. */
const [CARDS, MIN_TURNED] = [9, 3];
/** Points in the ranking that the player gets for each turned card. */
const POINTS = 10;
/** The cards cost their average value, so shuffling has no advantage. */
const PRICES = pairs('1:200;1:200;1:210;1:210;1:220;1:220;1:230;1:230;1:240');
/** Possible prizes, the best kind first, and how many of each kind are chosen. */
const KINDS = [
  ['60012:1', '72001:8', '1:500', '5:660', '30102:2'],
  ['30103:10', '1:200', '5:220', '7:42', '30006:16', '30101:8'],
  ['30201:100', '2:150000', '30006:6', '5:90', '30004:100', '1:80', '30101:3'],
];
const CHOICES_BY_KIND = { 0: 2, 1: 3, 2: 4 };

const vo = {
  card: CARDS,
  reset: MIN_TURNED,
  number: CHOICES_BY_KIND,
  /** How many of the first places need a minimum of points, and that minimum. */
  front: '3;200',
  price: PRICES.map(({ k, v }) => `${k}:${v}`).join(';'),
  rank: '1-1,1:3000;30203:5|2-2,1:2000;30203:3|3-3,1:1500;30203:2|4-10,1:800;30202:20|11-50,1:300;30202:10',
};

const choices = () => Object.fromEntries(KINDS.map((prizes, type) => [type, numbered(prizes.map(pairs))]));
/** `ws`: prizes to choose from, `tw`: turned cards, `c`: their number, `gy`: chosen prizes, `hidden`: prize by card. */
const newBoard = () => ({ ws: choices(), tw: {}, c: 0, gy: [], hidden: {} });

/** Turns cards, and grants their prizes. */
function turn({ tw, c, hidden, points }: any, cells: string[], price: Pairs, player: any): object {
  if (!cells.length || cells.some(cell => !hidden[cell] || tw[cell])) return CONDITION_NOT_MET;
  if (!take(player, price)) return NOT_ENOUGH;
  const found = Object.fromEntries(cells.map(cell => [cell, hidden[cell] as Pairs]));
  return {
    tw: { ...tw, ...found },
    c: c + cells.length,
    points: points + POINTS * cells.length,
    ob: grant(player, Object.values(found).flat()),
  };
}

rankByCount(RANKING, 'p', TOP_POINTS, player => activityOf(player, ID)?.['points'] ?? 0);
mailRankRewards(ID, activity_base, vo.rank, RANKING);

export const answers: Answers = serveActivity(
  ID,
  player => ({ vo, ...newBoard(), points: isNew(player) ? 0 : 24 * POINTS }),
  {
    2238({ ws }, { tyIds }) {
      const chosen = String(tyIds)
        .split(';')
        .filter(Boolean)
        .flatMap(segment => {
          const [type = '', ids = ''] = segment.split(':');
          return ids.split(',').map(id => ws[type]?.[id] as Pairs | undefined);
        });
      if (chosen.length !== CARDS || !chosen.every(prize => prize !== undefined)) return INVALID_REQUEST;
      const hidden = numbered(shuffled(chosen));
      return { ws: {}, gy: chosen, hidden };
    },
    2239: (activity, { cell }, player) => turn(activity, [String(cell)], [PRICES[activity['c']]!], player),
    2240(activity, _, player) {
      const left = Object.keys(activity['hidden']).filter(cell => !activity['tw'][cell]);
      const rest = PRICES.slice(activity['c']).reduce((sum, { v }) => sum + v, 0);
      return turn(activity, left, [{ k: PRICES[0]!.k, v: rest }], player);
    },
    2241({ c, tw, hidden }) {
      if (c < MIN_TURNED) return CONDITION_NOT_MET;
      const left = Object.entries<Pairs>(hidden).filter(([cell]) => !tw[cell]);
      // `wg`: prizes under the cards that were not turned.
      return { ...newBoard(), wg: left.map(([, prize]) => prize) };
    },
  },
);
