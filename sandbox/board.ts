import type { Answer, Answers } from './answers';

/** So many have a place on each board; fewer than most boards show. */
const PLACES = 47;
/** The player's own. */
const OWN = 12;

const FIRST = ['卧龙', '白马', '江东', '铁骑', '长坂', '赤壁', '青云', '落凤'];
const LAST = ['先生', '银枪', '小霸王', '踏雪', '英魂', '东风', '剑客', '坡'];

/** What boards count, each under its own name: here all the same, falling from place to place. */
const COUNTED = ['p', 'c', 'it', 'st', 'swc', 'bt', 'kl', 'exp', 'zr', 'jf'];

/** Whoever stands there. */
export const place = (r: number) => ({
  r,
  i: 20_000 + r,
  n: `${FIRST[r % FIRST.length]}${LAST[(r * 3) % LAST.length]}`,
  l: Math.max(20, 90 - r),
  h: 1001 + (r % 16),
  hb: 2001 + (r % 4),
  tl: r < 10 ? 4001 + (r % 3) : 0,
  as: { as: 3001 + (r % 10) },
  sn: '虎牢关',
  ln: '桃园',
  ...Object.fromEntries(COUNTED.map(key => [key, Math.round(1_280_000 / r)])),
});

/** One page of any board. */
const page: Answer = ({ type, currPage = 1, size = 20 }, { record }) => {
  const first = (currPage - 1) * size + 1;
  const last = Math.min(PLACES, currPage * size);
  const rows = Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => place(first + index));
  const me = { ...place(OWN), n: record.n, l: record.l };
  return {
    tp: type,
    currPage,
    allPage: Math.ceil(PLACES / size),
    as: rows.map(row => (row.r === OWN ? me : row)),
    me,
  };
};

export const answers: Answers = { 5321: page, 5326: page };
