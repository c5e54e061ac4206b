import { numbered } from './_rows';
import { heroes, shardOf } from './heroes';

const SLOTS = 12;

/** Contents of drops, as "item:count" for each slot. A "g" before the number means a group of items. */
const DROPS: Record<number, string> = {
  30010: '2:40000 30004:25 30201:25 30205:10 30202:1',
  30011: '2:30000 30005:2 30101:1 30201:10',
  30012: '1:100 30006:3 30102:1 30207:5',
  30013: 'g1:1 g2:1',
  30014: 'g6:1',
  ...Object.fromEntries(heroes.map(({ id }) => [shardOf(id), `${id}:1`])),
  31501: 'g5:1',
  31502: 'g5:1',
  31503: 'g4:1',
  31504: 'g4:1',
  31505: 'g3:1',
  // Drops in the campaign's chapters 1 to 4, 5 to 8, and 9 to 12.
  1: '2:100 4:100 30004:1 30201:1 40101:1 41101:1',
  2: '2:300 4:300 30005:1 30202:1 30205:1 40301:1 42301:1',
  3: '2:900 4:900 30006:1 30207:1 41501:1 43501:1',
};

/** Returns the id unchanged, or throws if there is no such drop. */
export const existingDrop = (id: number): number => {
  if (!(id in DROPS)) throw new Error(`no drop ${id}`);
  return id;
};

function slots(text: string): Record<string, number> {
  const entries = text.split(' ');
  const columns = Array.from({ length: SLOTS }, (_, index) => {
    const [item = '0', count = '0'] = entries[index]?.split(':') ?? [];
    const group = item.startsWith('g');
    return [
      [`id${index + 1}`, Number(item.replace('g', ''))],
      [`isg${index + 1}`, Number(group)],
      [`num${index + 1}`, Number(count)],
    ];
  });
  return Object.fromEntries(columns.flat());
}

export const drop_base = Object.fromEntries(
  Object.entries(DROPS).map(([id, text]) => [id, { id: Number(id), ...slots(text) }]),
);

/** Items by group, with their counts: 1 and 2 are materials, 3 to 5 generals with as many stars, 6 their shards. */
const GROUPS: Record<number, [item: number, count: number][]> = {
  1: [
    [30201, 20],
    [30205, 20],
    [30216, 2],
  ],
  2: [
    [30202, 5],
    [30206, 5],
    [30204, 2],
  ],
  ...Object.fromEntries(
    [3, 4, 5].map(stars => [stars, heroes.filter(({ star }) => star === stars).map(({ id }) => [id, 1])]),
  ),
  6: heroes.map(({ id }) => [shardOf(id), 10]),
};

const members = Object.entries(GROUPS).flatMap(([gid, rows]) =>
  rows.map(([id, num]) => ({ gid: Number(gid), id, num })),
);

export const drop_group = numbered(members);
