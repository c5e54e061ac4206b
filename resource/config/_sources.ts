import { isLasting, SHOP_JUMPS } from '../../src/account/shop/jumps';

/** Where something comes from: what a hint calls it, and the jump behind the words; without one they are only read. */
export type Way = [words: string, jump?: number | undefined];

/** As rows say it. */
export const sourcesOf = (...ways: Way[]) => ({
  get: ways.map(([words]) => words).join(';'),
  linked: ways.map(([, jump = '']) => jump).join(';'),
});

type Row = Record<string, any>;
type Tables = Record<string, object>;
const rowsOf = (tables: Tables, name: string) => tables[name] as Record<string, Row>;

/** Whatever can be sold. */
const GOODS = [
  ...'item equip artifact book soul ware symbol'.split(' ').map(kind => `${kind}_base`),
  ...['item_resource', 'ware_fragment', 'symbol_fragment'],
];
/** More shops than that need not be named. */
const NAMED = 2;

/** Some shops wait for the whole server: nobody is sent there. */
const BY_LEVEL = '1:';
const levelOf = ({ unlock }: Row): number => Number(unlock.slice(BY_LEVEL.length));

/** Shops by what they sell, first those that open first. */
function sellers(tables: Tables): Map<number, Way[]> {
  const found = new Map<number, Way[]>();
  const shops = Object.entries(SHOP_JUMPS)
    .filter(([, place]) => isLasting(place))
    .map(([jump, [, id]]) => ({ jump: Number(jump), shop: rowsOf(tables, 'shop_base')[id]! }))
    .filter(({ shop }) => shop['unlock'].startsWith(BY_LEVEL))
    .sort((one, other) => levelOf(one.shop) - levelOf(other.shop));
  for (const { jump, shop } of shops)
    for (const { commodity } of Object.values(rowsOf(tables, `shop_${shop['list']}`))) {
      const id = Number.parseInt(commodity, 10);
      found.set(id, [...(found.get(id) ?? []), [`${shop['name']}购买`, jump]]);
    }
  return found;
}

/** What a thing's row says of its ways ends with the shops that sell it: those need not be written anywhere. */
export function nameShops(tables: Tables): void {
  const found = sellers(tables);
  for (const table of GOODS)
    for (const [id, row] of Object.entries(rowsOf(tables, table))) {
      const shops = found.get(Number(id))?.slice(0, NAMED);
      if (!shops) continue;
      const ways = [...(row['get'] ? [row] : []), sourcesOf(...shops)] as Row[];
      const joined = (column: string) => ways.map(way => way[column]).join(';');
      rowsOf(tables, table)[id] = { ...row, get: joined('get'), linked: joined('linked') };
    }
}
