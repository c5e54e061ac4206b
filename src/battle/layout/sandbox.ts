/** Five enemies for line-up screens that are opened without a mode. */
const ENEMIES = `{ 1: { tid: 20301, lv: 60, sr: 5 }, 2: { tid: 20401, lv: 58, sr: 11 }, 3: { tid: 20304, lv: 60, sr: 5 },
  4: { tid: 20302, lv: 60, sr: 5 }, 6: { tid: 20303, lv: 60, sr: 5 } }`;

/** Arguments of screens. `data1` is the health that the enemies have left, by place. */
export const viewArgs = {
  10023: '1',
  10024: `{ type: 6, layout: ${ENEMIES}, score: 1280000, name: '江东猛虎', data1: { 1: 0.4, 3: 0 }, desc: '击败守军即可前进' }`,
  10025: '4',
  10027: `{ type: 17, layout: ${ENEMIES}, score: 960000, name: '守阵将', desc: '破阵而出' }`,
  10028: `{ type: 19, layout: ${ENEMIES}, score: 960000, name: '守关将', desc: '击败守军即可前进' }`,
  10029: `{ type: 25, layout: ${ENEMIES}, score: 860000, name: '吕布', param: [{ arenaData: { country: 2, occupation: 1 } }] }`,
  10030: '0, 25',
};
