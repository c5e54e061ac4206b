import { pairs } from '../../../../sandbox/player';
import { giveOnce, host } from '../../sandbox';
import { worldgift_worldgift } from './tables';

const ID = 10_126;
const POINTS = 20;

const bandOf = (level: number) =>
  Object.values(worldgift_worldgift).find(({ worldlevel }) => level <= Number(worldlevel.split('-')[1]))!;

export const answers = host(
  ID,
  ({ record }) => ({ r: [], lv: record.wlv }),
  {
    6142(activity, { type }, player) {
      const { l: level } = player.record;
      const { mission, expgift, goldgift } = bandOf(level);
      const [, , wanted] = mission.split(';')[type - 1]!.split(':').map(Number);
      const presents = activity['lv'] + 5 > level ? expgift : goldgift;
      const present = pairs(presents.split(';')[type - 1]!.split(',')[1]!);
      return giveOnce(activity, 'r', type, (player.holdings.get(POINTS) ?? 0) >= wanted! && present, player);
    },
  },
  () => ({ r: [] }),
);
