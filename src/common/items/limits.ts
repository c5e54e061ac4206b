/** Text ids for a purchase limit, by the refresh type of the shop: while some are left, and sold out. */
const LIMITS: Record<string, [left: number, soldOut: number]> = {
  0: [4511, 4510],
  2: [1190, 1189],
  3: [4511, 4510],
  4: [4533, 4532],
  // Shops with refresh type 4 can also have goods that refresh every week.
  '4,1': [1190, 1189],
};
const OTHER_LIMIT = [1180, 1179] as const;

export function limitText(refreshtype: number | undefined, refresh: number | undefined, soldOut: boolean): number {
  const texts = LIMITS[`${refreshtype},${refresh}`] ?? LIMITS[refreshtype ?? ''] ?? OTHER_LIMIT;
  return texts[soldOut ? 1 : 0];
}
