import { guards } from '../../../../resource/config/dragon';
import type { Player } from '../../../../sandbox/answers';
import { contest, now, simulate, until } from '../../../../sandbox/life';
import { grant, pairs } from '../../../../sandbox/player';
import { people } from '../../../../sandbox/world';
import { enemiesOf, fightOf } from '../../../battle/sandbox';
import { mailPrizeFromText } from '../../../social/mail/sandbox';
import { activityOf, serveActivity } from '../../sandbox';
import { NAMES } from './tables';

const ID = 10_124;
const MINUTE = 60_000;
/** How long a beast stays, and how long it is away, in ms. */
const [HERE, AWAY] = [20 * MINUTE, 3 * MINUTE];
/** How long the player must rest after a fight, and the interval of news about other players, in ms. */
const [REST, NEWS] = [45_000, 10_000];
const OTHERS_STRIKE_INTERVAL_MS = 4000;
const [GONE, RESTING] = [{ state: 1797 }, { state: 1798 }];

/**
 * Kinds of beasts: health, level of the guards relative to the player, number of their line-up, reward of a fight, and
 * gold for the first place.
 */
const KINDS = [
  { life: 2_000_000, harder: -4, group: 24, brings: '2:20000;30201:2', best: 300 },
  { life: 4_000_000, harder: 0, group: 31, brings: '2:40000;30201:4', best: 600 },
  { life: 9_000_000, harder: 3, group: 42, brings: '2:80000;30201:8;1:20', best: 1500 },
];
/** Kind of beast at each place. */
const PLACES: Record<string, number> = { 1: 0, 2: 1, 3: 0, 4: 1, 5: 2 };
/** Level from which players can take part. */
const LOWEST = 18;

const prizes = (best: number): string =>
  ['1', '2', '3', '4-10', '11-50']
    .map((places, index) => `${places},1:${best / (index + 1)};30203:${5 - index};2:${best * 200}`)
    .join('|');

const damageRankings = Object.fromEntries(
  Object.keys(PLACES).map(place => [place, contest(`beast ${place}`, { topPoints: 0, gainPerMinute: 0 })]),
);

interface Beast {
  /** Line-up of the guards, current and maximum health, and state (0 if the beast can be fought). */
  nid: number;
  hp: number;
  thp: number;
  st: number;
  /** The three players with the most damage, if the beast has been killed. */
  die?: { k: string }[];
  ends: number;
  cd: number;
}

const guardsOf = (player: Player, kind: number): number =>
  guards(Math.max(LOWEST, player.record.l) + KINDS[kind]!.harder, KINDS[kind]!.group);

const newBeast = (nid: number, kind: number, stays = HERE): Beast => ({
  nid,
  hp: KINDS[kind]!.life,
  thp: KINDS[kind]!.life,
  st: 0,
  ends: now() + stays,
  get cd() {
    return until(this.ends);
  },
});

const beastsOf = (player: Player): Record<string, Beast> => activityOf(player, ID)?.['pn'] ?? {};
const restLeft = (player: Player): number => until(player.state['beasts rest'] ?? 0);

const hunters = (player: Player, place: string) => damageRankings[place]!.places(player).filter(({ p }) => p > 0);

function leave(it: Beast, die?: Beast['die']): void {
  Object.assign(it, { st: 1, ends: now() + AWAY, ...(die && { die }) });
}

function strike(player: Player, place: string, damage: number, id = player.record.id): void {
  const it = beastsOf(player)[place]!;
  const dealt = Math.min(it.hp, Math.round(damage));
  it.hp -= dealt;
  damageRankings[place]!.add(player, dealt, id);
  if (it.hp) return;
  const all = hunters(player, place);
  leave(
    it,
    all.slice(0, 3).map(({ n }) => ({ k: n })),
  );
  const kind = PLACES[place]!;
  mailPrizeFromText(player, NAMES[kind]!, ownStanding(player, place).k, prizes(KINDS[kind]!.best));
}

/** Beasts appear and leave, and other players fight them too. */
simulate('beasts', OTHERS_STRIKE_INTERVAL_MS, (player, random) => {
  const beasts = beastsOf(player);
  for (const [place, it] of Object.entries(beasts)) {
    if (it.ends > now()) continue;
    if (!it.st) leave(it);
    else {
      damageRankings[place]!.reset(player);
      beasts[place] = newBeast(it.nid, PLACES[place]!);
    }
  }
  const place = String(1 + Math.floor(random() * 5));
  if (beasts[place]?.st !== 0) return;
  const attacker = people[Math.floor(random() ** 2 * people.length)]!;
  strike(player, place, KINDS[PLACES[place]!]!.life * 0.02 * (0.5 + random()), attacker.id);
});

const ownStanding = (player: Player, place: string) => {
  const me = hunters(player, place).find(({ i }) => i === player.record.id);
  return { k: me?.r ?? 0, v: me?.p ?? 0 };
};

/** Damage to the guards counts this many times for the beast. */
const WEIGHT = 4;

export const answers = serveActivity(
  ID,
  player => {
    const nids = KINDS.map((_, kind) => guardsOf(player, kind));
    const pn = Object.entries(PLACES).map(([place, kind], index) => {
      const it = newBeast(nids[kind]!, kind, HERE - index * 2 * MINUTE);
      return [place, it] as const;
    });
    return {
      vo: {
        npc: nids.map(nid => `${nid},1`).join(';'),
        ...Object.fromEntries(KINDS.map(({ best }, kind) => [`reward${kind + 1}`, prizes(best)])),
      },
      pn: Object.fromEntries(pn),
      rcd: NEWS,
      get acd() {
        return restLeft(player);
      },
    };
  },
  {
    6138: (_, { pos }, player) => {
      const rn = hunters(player, pos)
        .slice(0, 50)
        .map(({ n: k, p: v }) => ({ k, v }));
      return { news: { spn: { k: pos, v: beastsOf(player)[pos] }, rn, my: ownStanding(player, pos) } };
    },
    6139: (_, { pos, hids }, player) => {
      const it = beastsOf(player)[pos];
      if (!it || it.st) return GONE;
      if (restLeft(player)) return RESTING;
      const { brings } = KINDS[PLACES[pos]!]!;
      const fr = fightOf(player, hids, enemiesOf(it.nid), { type: 32, name: NAMES[PLACES[pos]!] });
      const dealt = fr.pas[0]!.us.reduce((sum, { thp, shp = 0 }) => sum + thp - shp, 0);
      strike(player, pos, dealt * WEIGHT);
      player.state['beasts rest'] = now() + REST;
      const ob = grant(player, pairs(brings));
      return { fr, ob, news: { spn: { k: pos, v: it }, my: ownStanding(player, pos), acd: REST } };
    },
    6140: (_, __, player) => ({ news: { pn: beastsOf(player), rcd: NEWS } }),
  },
);

export const viewArgs = { 52401: '"1"' };
