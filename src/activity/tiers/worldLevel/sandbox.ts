import { expShares, pairs } from '../../../../sandbox/player';
import { activityOf, giveOnce, serveActivity } from '../../sandbox';
import { activity_base, worldgift_init, worldgift_worldgift } from './tables';

const ID = 10_126;
/** Item id of the activity points. */
const ACTIVITY_POINTS = 20;
const RUNNING = 1;
const UNLOCKED = activity_base[ID * 100 + 1]!.unlocklv;

const bandOf = (level: number) =>
  Object.values(worldgift_worldgift).find(({ worldlevel }) => level <= Number(worldlevel.split('-')[1]))!;

/** Additional experience by the number of levels behind. */
const SHARES = worldgift_init.expUp.value.split(';').map(entry => entry.split(/[,:]/).map(Number));

expShares.push(player => {
  const activity = activityOf(player, ID);
  if (activity?.actState !== RUNNING || player.record.l < UNLOCKED) return 0;
  const behind = activity['lv'] - player.record.l;
  return SHARES.find(([from, to]) => behind >= from! && behind <= to!)?.[2] ?? 0;
});

export const answers = serveActivity(
  ID,
  ({ record }) => ({ r: [], lv: record.wlv }),
  {
    6142(activity, { type }, player) {
      const { l: level } = player.record;
      const { mission, expgift, goldgift } = bandOf(level);
      const [, , wanted] = mission.split(';')[type - 1]!.split(':').map(Number);
      const presents = activity['lv'] + Number(worldgift_init.boundary.value) > level ? expgift : goldgift;
      const present = pairs(presents.split(';')[type - 1]!.split(',')[1]!);
      return giveOnce(activity, 'r', type, (player.holdings.get(ACTIVITY_POINTS) ?? 0) >= wanted! && present, player);
    },
  },
  () => ({ r: [] }),
);
