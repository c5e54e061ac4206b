import { isPermanent, SHOP_JUMPS } from '../../src/account/shop/jumps';

/** Source of an item: its text in hints, and the jump that leads there. Without a jump it is only a text. */
export type Source = readonly [words: string, jump?: number | undefined];

/** Returns the `get` and `linked` columns of an item's row, which list its sources. */
export const sourcesOf = (...sources: Source[]) => ({
  get: sources.map(([words]) => words).join(';'),
  linked: sources.map(([, jump = '']) => jump).join(';'),
});

type Row = Record<string, any>;
type Tables = Record<string, object>;
const rowsOf = (tables: Tables, name: string) => tables[name] as Record<string, Row>;

/** Names of the tables with items that shops may sell. */
const ITEM_TABLES = [
  ...'item equip artifact book soul ware symbol'.split(' ').map(kind => `${kind}_base`),
  ...['item_resource', 'ware_fragment', 'symbol_fragment'],
];
/** Maximum number of shops in the sources of an item. */
const MAX_SHOPS = 2;

/** Prefix of unlock conditions by the player's level. Shops with other conditions are not listed as sources. */
const BY_LEVEL = '1:';
const levelOf = ({ unlock }: Row): number => Number(unlock.slice(BY_LEVEL.length));

/** Returns the shops that sell each item, in the order in which they open. */
function sellers(tables: Tables): Map<number, Source[]> {
  const shopsByItem = new Map<number, Source[]>();
  const shops = Object.entries(SHOP_JUMPS)
    .filter(([, place]) => isPermanent(place))
    .map(([jump, [, id]]) => ({ jump: Number(jump), shop: rowsOf(tables, 'shop_base')[id]! }))
    .filter(({ shop }) => shop['unlock'].startsWith(BY_LEVEL))
    .sort((one, other) => levelOf(one.shop) - levelOf(other.shop));
  for (const { jump, shop } of shops)
    for (const { commodity } of Object.values(rowsOf(tables, `shop_${shop['list']}`))) {
      const id = Number.parseInt(commodity, 10);
      shopsByItem.set(id, [...(shopsByItem.get(id) ?? []), [`${shop['name']}购买`, jump]]);
    }
  return shopsByItem;
}

/** Adds the shops that sell an item to the sources in its row, so that no table has to list them. */
export function nameShops(tables: Tables): void {
  const shopsByItem = sellers(tables);
  for (const table of ITEM_TABLES)
    for (const [id, row] of Object.entries(rowsOf(tables, table))) {
      const shops = shopsByItem.get(Number(id))?.slice(0, MAX_SHOPS);
      if (!shops) continue;
      const sources = [...(row['get'] ? [row] : []), sourcesOf(...shops)] as Row[];
      const joined = (column: string) => sources.map(source => source[column]).join(';');
      rowsOf(tables, table)[id] = { ...row, get: joined('get'), linked: joined('linked') };
    }
}
