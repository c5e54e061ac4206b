type ShopEntrance = [entrance: number, shop: number];

/** Entrances and shops by jump id. */
export const SHOP_JUMPS: Record<number, ShopEntrance> = {
  1100: [2, 301],
  1101: [2, 302],
  1102: [2, 303],
  1103: [1, 201],
  1104: [1, 202],
  1105: [1, 203],
  1106: [1, 204],
  1107: [1, 205],
  1108: [1, 206],
  1109: [1, 207],
  1110: [1, 209],
  1111: [1, 210],
  1112: [1, 102],
  1113: [1, 106],
  1114: [1, 400],
  4528: [9, 208],
  4903: [8, 105],
};

/** Whether an entrance is permanent. Only the shop and the market are; the others come and go with events. */
export const isPermanent = ([entrance]: ShopEntrance): boolean => entrance <= 2;
