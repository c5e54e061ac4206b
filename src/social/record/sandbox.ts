import { fight_init } from '../../../resource/config/fight';
import type { Answers, Player } from '../../../sandbox/answers';
import { everyDay, now } from '../../../sandbox/life';
import { grant, pairs } from '../../../sandbox/player';
import { HOME, type Person, people, seenBy } from '../../../sandbox/world';
import type { FightReport, FightSide } from '../../battle/report';
import { collectedReports, foughtAt, recordFight, reportsOf } from '../../battle/sandbox';
import { HOUR_MS } from '../../engine/time';

/** Kinds of fights in the hall; 0 is the list of the best ones. */
const STYLES = [0, ...fight_init['playType']!.value.split(';').map(Number)];
const FIGHTS_PER_STYLE = 8;

const side = (seed: number, { name, level, head, power, server, lineUp, treasures }: Person) => ({
  n: name,
  l: level,
  h: head,
  p: power,
  sa: server,
  ws: treasures.map(({ tid }) => tid),
  hs: Object.fromEntries(lineUp.map(({ id: tid, sr, lv, p }) => [p, { tid, sr, lv }])),
  // Values for the texts about ranks. Each kind of fight uses another one.
  ar: 1 + (seed % 50),
  cr: 1 + (seed % 16),
  cc: seed % 2,
  on: seed % 4,
  ld: seed % 2,
});

/**
 * Creates a fight of kind `sy` between two neighbours in strength. The strongest ones are in the first fights of a list.
 */
function fight(player: Player, sy: number, index: number) {
  const place = (2 * index + sy) % (people.length - 1);
  const [stronger, weaker] = [people[place]!, people[place + 1]!];
  const [left, right] = index % 3 === 1 ? [weaker, stronger] : [stronger, weaker];
  const type = sy || 1;
  const attackerWins = left === stronger;
  return {
    sy: type,
    fid: recordFight(player, { type, attacker: left, defender: right, attackerWins }),
    ty: 1,
    cg: sy === 12 ? 1 + (index % 2) : 0,
    win: Number(attackerWins),
    // How often it was shared, liked and replayed; whether the player has collected and liked it.
    sn: 12 * index,
    ln: 96 + index * 31,
    pn: 1280 - index * 77,
    co: 0,
    rl: 0,
    t: now() - index * HOUR_MS,
    lef: side(index, left),
    rig: side(index + 11, right),
  };
}

/** Key of the player's own fights in `fights`. The client has the same number for this list. */
const OWN_FIGHTS = -2;

/** Returns a side of a fight. If it is neither the player nor a known person, it consists of guards. */
function sideIn(player: Player, { aid, n, sc, us, ws = [] }: FightSide) {
  const { record } = player;
  const { server } = HOME;
  const self = { power: record.s, level: record.l, head: record.so[1]!, server };
  const guard = { power: sc, level: Math.max(...us.map(({ lv }) => lv)), head: 1001, server };
  const person = seenBy(player, people.find(({ name }) => name === n)?.id ?? 0);
  const { power: p, level: l, head: h, server: sa } = aid === record.id ? self : (person ?? guard);
  const hs = Object.fromEntries(us.map(({ id: tid, sr, lv, p }) => [p, { tid, sr, lv }]));
  return { n, l, h, p, sa, ws: ws.map(({ id }) => id), hs, ar: 0, cr: 0, cc: 0, on: 0, ld: 0 };
}

function ownFight(player: Player, report: FightReport): Fight {
  const { fid, s: sy, ow, aas, pas } = report;
  return {
    sy,
    fid,
    ty: 1,
    cg: 0,
    win: ow,
    sn: 0,
    ln: 0,
    pn: 0,
    co: 0,
    rl: 0,
    t: foughtAt(report),
    lef: sideIn(player, aas[0]!),
    rig: sideIn(player, pas[0]!),
  };
}

/** Returns the player's own fights, newest first, and those that he has collected. */
function ownFights(player: Player): Fight[] {
  const reports = reportsOf(player);
  const listed = (hall(player).fights[OWN_FIGHTS] ?? []).filter(({ fid, co }) => co || reports.has(fid));
  const isNewFight = ({ fid, s }: FightReport) => STYLES.includes(s) && !listed.some(each => each.fid === fid);
  const newFights = [...reports.values()].filter(isNewFight).map(report => ownFight(player, report));
  hall(player).fights[OWN_FIGHTS] = [...newFights.reverse(), ...listed];
  return hall(player).fights[OWN_FIGHTS]!;
}

type Fight = ReturnType<typeof fight>;

interface Hall {
  fights: Record<number, Fight[]>;
  /** How many likes the player has given today. */
  al: number;
}

function hall(player: Player): Hall {
  player.state['hall'] ??= {
    fights: Object.fromEntries(
      STYLES.map(sy => [sy, Array.from({ length: FIGHTS_PER_STYLE }, (_, index) => fight(player, sy, index))]),
    ),
    al: 0,
  };
  return player.state['hall'];
}

const allFights = (player: Player): Fight[] => Object.values(hall(player).fights).flat();
const red = { 0: 1, 12: 1 };

/** Changes a fight and returns its counters for the reply. */
function change(player: Player, id: number | string, update: (fight: Fight) => void): Partial<Fight> | undefined {
  const found = allFights(player).find(({ fid }) => fid === id);
  if (!found) return undefined;
  update(found);
  const { sy, fid, sn, ln, pn, rl } = found;
  return { sy, fid, sn, ln, pn, rl };
}

everyDay(player => {
  hall(player).al = 0;
  player.push(5887, { al: 0 });
});

export const answers: Answers = {
  5881: (_, player) => ({ vs: [], vbs: [], al: hall(player).al, red }),
  5882: (_, player) => ({ vs: ownFights(player) }),
  5883: (_, player) => ({ vs: allFights(player).filter(({ co }) => co) }),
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
    const report = reportsOf(player).get(Number(fid));
    if (co && report) collectedReports(player).set(Number(fid), report);
    return body ? { ...body, co } : { state: 404 };
  },
};

export const viewArgs = { 48002: '0, 1, App.UserData.record.recordInfo.vbs?.[0]?.fid, 1' };
