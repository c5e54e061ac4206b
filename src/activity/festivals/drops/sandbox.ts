import { host } from '../../sandbox';

const WEEK = 7 * 86_400;

/** What was found so far. */
export const stock = '28:860';

export const answers = host(10_034, () => ({
  tvo: { item: '28:1', show: '30104;30202;30212;30312;30010;30012', shop: 104 },
  rms: WEEK,
}));
