import { heroes } from '../../../resource/config/heroes';
import type { Answers, Player } from '../../../sandbox/answers';
import { place } from '../../../sandbox/board';
import { everyDay, now } from '../../../sandbox/life';
import { grant, pairs } from '../../../sandbox/player';

/** Kinds of fights that the hall lists; 0 are the best of all. */
const STYLES = [0, 1, 12, 14, 20];
const EACH = 8;
const HOUR = 3_600_000;

const army = (seed: number) =>
  Object.fromEntries(
    [1, 2, 3, 4, 5, 6].map(spot => {
      const { id: tid, star } = heroes[(seed * 5 + spot * 7) % heroes.length]!;
      return [spot, { tid, sr: star, lv: 60 + ((seed + spot) % 30) }];
    }),
  );

function side(seed: number) {
  const { n, l, h, sn } = place(1 + (seed % 40));
  const stood = { ar: 1 + (seed % 50), cr: 1 + (seed % 16), cc: seed % 2, on: seed % 4, ld: seed % 2 };
  return { n, l, h, p: 1_920_000 - seed * 7100, sa: sn, ws: [70_004, 70_007], hs: army(seed), ...stood };
}

const fight = (sy: number, index: number) => ({
  ...{ sy: sy || 1, fid: (sy + 1) * 1000 + index, ty: 1, cg: sy === 12 ? 1 + (index % 2) : 0, win: index % 3 ? 1 : 0 },
  ...{ sn: 12 * index, ln: 96 + index * 31, pn: 1280 - index * 77, co: 0, rl: 0, t: now() - index * HOUR },
  ...{ lef: side(sy * 3 + index), rig: side(sy * 3 + index + 11) },
});

type Fight = ReturnType<typeof fight>;

interface Hall {
  fights: Record<number, Fight[]>;
  al: number;
}

function hall(player: Player): Hall {
  player.state['hall'] ??= {
    fights: Object.fromEntries(STYLES.map(sy => [sy, Array.from({ length: EACH }, (_, index) => fight(sy, index))])),
    al: 1,
  };
  return player.state['hall'];
}

const all = (player: Player): Fight[] => Object.values(hall(player).fights).flat();
const red = { 0: 1, 12: 1 };

/** One fight changes; the reply tells its counters. */
function change(player: Player, id: number | string, how: (fight: Fight) => void): Partial<Fight> | undefined {
  const found = all(player).find(({ fid }) => fid === id);
  if (!found) return undefined;
  how(found);
  const { sy, fid, sn, ln, pn, rl } = found;
  return { sy, fid, sn, ln, pn, rl };
}

everyDay(player => void Object.assign(hall(player), { al: 0 }));

export const answers: Answers = {
  5881: (_, player) => ({ vs: [], vbs: [], al: hall(player).al, red }),
  5882: (_, player) => ({ vs: all(player).filter(({ fid }) => fid % 7 === 1) }),
  5883: (_, player) => ({ vs: all(player).filter(({ co }) => co) }),
  5884: ({ sy }, player) => ({ vs: hall(player).fights[sy] ?? [] }),
  5885: ({ fid }, player) => {
    const body = change(player, fid, fight => Object.assign(fight, { ln: fight.ln + 1, rl: 1 }));
    if (!body) return { state: 404 };
    const ob = hall(player).al++ < 5 ? grant(player, pairs('2:5000')) : [];
    return { ...body, al: hall(player).al, red, ob };
  },
  5886: ({ fid }, player) => {
    let co = 0;
    const body = change(player, fid, fight => {
      fight.co = co = 1 - fight.co;
    });
    return body ? { ...body, co } : { state: 404 };
  },
};

export const openings = { 48002: '0, 1, 1000, 1' };
