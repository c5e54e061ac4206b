import { open_base } from '../../../resource/config/unlock';
import type { Player } from '../../../sandbox/answers';
import { type contest, now, rivals, seededRandom } from '../../../sandbox/life';
import { isNew, itemChangeListeners, type Pairs, pairs } from '../../../sandbox/player';
import { HOME, type Person } from '../../../sandbox/world';
import type { FightReport } from '../../battle/report';
import { fightOf, lineUps } from '../../battle/sandbox';
import { HOUR_MS } from '../../engine/time';
import { mailPrize } from '../../social/mail/sandbox';
import type { Duel, Side } from './duels';

/** Whether the player's level opens a system. */
export function hasReached({ record }: Player, system: number): boolean {
  const row = open_base[system];
  if (!row) throw new Error(`resource/config/unlock.ts has no row for system ${system}`);
  return record.l >= row.openlv;
}

/** Starts a mode when a new player reaches its level, so that its enemies match the player's strength then. */
export function atOpening(system: number, begin: (player: Player) => void): void {
  itemChangeListeners.push(player => {
    const opened = `opened ${system}`;
    player.state[opened] ??= !isNew(player);
    if (player.state[opened] || !hasReached(player, system)) return;
    player.state[opened] = true;
    begin(player);
  });
}

/** Returns a list in a random order that depends on the player. */
export function shuffled<T>(player: Player, list: readonly T[]): T[] {
  const random = seededRandom(player);
  return list
    .map(one => [random(), one] as const)
    .sort(([a], [b]) => a - b)
    .map(([, one]) => one);
}

const RARE = 1 / 3;

/** Returns one of these items, or mostly none: the random extra reward of a victory. */
export function extraReward(player: Player, goods: Pairs): Pairs {
  return seededRandom(player)() < RARE ? shuffled(player, goods).slice(0, 1) : [];
}

/** Returns the ranking of a contest. Players without points have no place. */
export function standings(player: Player, board: ReturnType<typeof contest>) {
  const all = board.places(player);
  const me = all.find(({ i }) => i === player.record.id)!;
  return { as: all.filter(({ p }) => p > 0), me: { ...me, r: me.p > 0 ? me.r : 0 } };
}

/** Range of places that share a prize. */
interface Band {
  startrk: number;
  endrk: number;
  items: string;
  /** One more item, which gives the player a title. */
  title?: string;
}

/** Mails the prize for a place in a mode, if the player has unlocked that mode. */
export function mailPlacePrize(
  player: Player,
  system: number,
  place: number,
  bands: Record<number, Band>,
  board = open_base[system]!.name,
): void {
  const band = Object.values(bands).find(({ startrk, endrk }) => startrk <= place && place <= endrk);
  if (!band || !hasReached(player, system)) return;
  mailPrize(player, board, place, pairs([band.title, band.items].filter(Boolean).join(';')));
}

/** Points that the winner takes from the loser, plus a share of the lead that the loser had. */
const STAKE = 12;
const LEAD_SHARE = 0.25;
const MAX_RECORDS = 20;
/** Ages, in hours, of the fights that a returning player has at first. In half of them, the rival attacked. */
const PAST_HOURS = [1, 5, 20, 52];

interface StoredDuel extends Omit<Duel, 't'> {
  at: number;
}

interface DuelRules {
  /** Fight type, and id of the saved line-up that defends. */
  type: number;
  defence: number;
}

const sideOf = ({ id: i, name: n, head: h, frame: hb, level: l, server: sa }: Person): Side => ({ i, n, h, hb, l, sa });
const ownSide = ({ record: { id: i, n, l, so } }: Player): Side => ({
  i,
  n,
  l,
  sa: HOME.server,
  h: so[1]!,
  hb: so[2]!,
});

/** Fights between players. They change both places in a ranking, and leave records that can be replayed. */
export function duels(name: string, board: ReturnType<typeof contest>, { type, defence }: DuelRules) {
  const defenders = (player: Player): string => {
    const { [defence]: saved, 1: shown } = lineUps(player);
    return Object.values(saved ?? shown!).join(';');
  };
  const entry = (player: Player, rival: Person, { fid, w }: FightReport, attacked: boolean, cp: number): StoredDuel => {
    const [a, d] = attacked ? [sideOf(rival), ownSide(player)] : [ownSide(player), sideOf(rival)];
    return { fid, a, d, w: attacked ? 1 - w : w, at: now(), cp };
  };
  const initialDuels = (player: Player): StoredDuel[] =>
    isNew(player)
      ? []
      : rivals(player, PAST_HOURS.length).map((rival, index) => {
          const enemiesAttack = index % 2 === 0;
          const fr = fightOf(player, defenders(player), rival.lineUp, { type, rival, enemiesAttack });
          const past = entry(player, rival, fr, enemiesAttack, fr.w ? STAKE : -STAKE);
          return { ...past, at: past.at - PAST_HOURS[index]! * HOUR_MS };
        });
  const storedDuels = (player: Player): StoredDuel[] => {
    player.state[`duels ${name}`] ??= initialDuels(player);
    return player.state[`duels ${name}`];
  };
  /**
   * Returns the report, with points (`p`) and place (`r`) before (`b`) and after (`a`) the fight. `enemiesAttack` says
   * whether the rival has started it.
   */
  const fight = (player: Player, rival: Person, hids: string, enemiesAttack: boolean) => {
    const { p: bp, r: br } = board.me(player);
    const gap = board.pointsOf(player, rival.id) - bp;
    const fr = fightOf(player, hids, rival.lineUp, { type, rival, enemiesAttack });
    const won = Math.round(STAKE + Math.max(0, fr.w ? gap : -gap) * LEAD_SHARE);
    // The loss is limited to the player's remaining points.
    const stake = fr.w ? won : -Math.min(won, bp);
    board.add(player, stake);
    board.add(player, -stake, rival.id);
    const { p: ap, r: ar } = board.me(player);
    const records = storedDuels(player);
    records.unshift(entry(player, rival, fr, enemiesAttack, stake));
    records.splice(MAX_RECORDS);
    return { fr, bp, ap, br, ar };
  };
  return {
    challenge: (player: Player, rival: Person, hids: string) => fight(player, rival, hids, false),
    /** Lets a rival attack the player's saved defence, or else the line-up that others see. */
    attackedBy: (player: Player, rival: Person) => fight(player, rival, defenders(player), true),
    /** Newest first. */
    records: (player: Player): Duel[] =>
      storedDuels(player).map(({ at, ...duel }) => ({ ...duel, t: Math.round((now() - at) / 1000) })),
  };
}
