import type { Answers } from '../../../../sandbox/answers';
import { host } from '../../sandbox';
import { type Line, plainPacks } from '../sandbox';

const DAY = 86_400;

const WEEKLY: Line[] = [
  ['每周小礼', 6, '1:60;30201:20;2:50000', 3],
  ['每周中礼', 30, '1:300;30202:5;30101:10', 2],
  ['每周大礼', 68, '1:680;30204:4;30102:3', 2],
  ['每周豪礼', 128, '1:1280;30203:2;30104:1', 1],
];
const MONTHLY: Line[] = [
  ['每月小礼', 30, '1:300;30201:80;2:300000', 3],
  ['每月中礼', 98, '1:980;30202:20;30101:30', 2],
  ['每月大礼', 198, '1:1980;30204:12;30104:2', 2],
  ['每月豪礼', 328, '1:3280;30203:6;30104:4', 1],
  ['每月至尊', 648, '1:6480;30203:15;30104:10', 1],
];

/** All can be bought again after so many days. */
function periodic(id: number, days: number, putOff: number, packs: object[]): Answers {
  const anew = { gift: {}, cd: days * DAY, red: 1 };
  const newDay = ({ cd }: { [own: string]: any }) => (cd > DAY ? { cd: cd - DAY } : anew);
  return host(id, () => ({ vo: packs, ...anew }), { [putOff]: () => ({ red: 0 }) }, newDay);
}

export const answers = {
  ...periodic(10_009, 7, 2268, plainPacks(10_009, 801, WEEKLY)),
  ...periodic(10_010, 30, 2269, plainPacks(10_010, 811, MONTHLY)),
};
