import { guards } from '../../../../resource/config/dragon';
import type { Player } from '../../../../sandbox/answers';
import { contest, everyDay, now, simulate, until } from '../../../../sandbox/life';
import { grant, pairs } from '../../../../sandbox/player';
import { people } from '../../../../sandbox/world';
import { enemiesOf, fightOf } from '../../../battle/sandbox';
import { MINUTE_MS } from '../../../engine/time';
import { mailPrizeFromText } from '../../../social/mail/sandbox';
import { activityOf, serveActivity } from '../../sandbox';
import { NAMES } from './tables';

const ID = 10_124;
/** How long a beast stays, and how long it is away. */
const [STAY_MS, ABSENCE_MS] = [20 * MINUTE_MS, 3 * MINUTE_MS];
/** How long the player must rest after a fight, and how often clients request the state of the beasts. */
const [REST_MS, UPDATE_MS] = [45_000, 10_000];
const OTHERS_STRIKE_INTERVAL_MS = 4000;
const [GONE, RESTING] = [{ state: 1797 }, { state: 1798 }];

/**
 * Kinds of beasts: health, level of the guards relative to the player, the guards' line-up, reward of the day's first
 * fight, and gold for the first place in the damage ranking.
 */
const KINDS = [
  { life: 2_000_000, levelOffset: -4, group: 24, fightReward: '2:20000;30201:2', gold: 20 },
  { life: 4_000_000, levelOffset: 0, group: 31, fightReward: '2:40000;30201:4', gold: 40 },
  { life: 9_000_000, levelOffset: 3, group: 42, fightReward: '2:80000;30201:8;1:20', gold: 100 },
];
/** Index in `KINDS` of the beast at each position on the map. */
const KIND_AT: Record<string, number> = { 1: 0, 2: 1, 3: 0, 4: 1, 5: 2 };
/** Level from which players can take part. */
const LOWEST_LEVEL = 18;

const prizes = (gold: number): string =>
  ['1', '2', '3', '4-10', '11-50']
    .map((places, index) => `${places},1:${Math.round(gold / (index + 1))};30202:${5 - index};2:${gold * 1000}`)
    .join('|');

const damageRankings = Object.fromEntries(
  Object.keys(KIND_AT).map(position => [position, contest(`beast ${position}`, { topPoints: 0, gainPerMinute: 0 })]),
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
  guards(Math.max(LOWEST_LEVEL, player.record.l) + KINDS[kind]!.levelOffset, KINDS[kind]!.group);

const newBeast = (nid: number, kind: number, stays = STAY_MS): Beast => ({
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

/** Records a reward, and returns whether it is the first one today. New beasts appear within minutes, all day long. */
function isFirstToday(player: Player, reward: string): boolean {
  player.state['beast rewards'] ??= new Set();
  const had: Set<string> = player.state['beast rewards'];
  const isFirst = !had.has(reward);
  had.add(reward);
  return isFirst;
}
everyDay(player => void delete player.state['beast rewards']);

const hunters = (player: Player, position: string) => damageRankings[position]!.places(player).filter(({ p }) => p > 0);

function leave(beast: Beast, die?: Beast['die']): void {
  Object.assign(beast, { st: 1, ends: now() + ABSENCE_MS, ...(die && { die }) });
}

function strike(player: Player, position: string, damage: number, id = player.record.id): void {
  const beast = beastsOf(player)[position]!;
  const dealt = Math.min(beast.hp, Math.round(damage));
  beast.hp -= dealt;
  damageRankings[position]!.add(player, dealt, id);
  if (beast.hp) return;
  const all = hunters(player, position);
  leave(
    beast,
    all.slice(0, 3).map(({ n }) => ({ k: n })),
  );
  const [kind, place] = [KIND_AT[position]!, ownStanding(player, position).k];
  if (place && isFirstToday(player, `prize ${position}`))
    mailPrizeFromText(player, NAMES[kind]!, place, prizes(KINDS[kind]!.gold));
}

/** Beasts appear and leave, and other players fight them too. */
simulate('beasts', OTHERS_STRIKE_INTERVAL_MS, (player, random) => {
  const beasts = beastsOf(player);
  for (const [position, beast] of Object.entries(beasts)) {
    if (beast.ends > now()) continue;
    if (!beast.st) leave(beast);
    else {
      damageRankings[position]!.reset(player);
      beasts[position] = newBeast(beast.nid, KIND_AT[position]!);
    }
  }
  const position = String(1 + Math.floor(random() * 5));
  if (beasts[position]?.st !== 0) return;
  const attacker = people[Math.floor(random() ** 2 * people.length)]!;
  strike(player, position, KINDS[KIND_AT[position]!]!.life * 0.02 * (0.5 + random()), attacker.id);
});

const ownStanding = (player: Player, position: string) => {
  const me = hunters(player, position).find(({ i }) => i === player.record.id);
  return { k: me?.r ?? 0, v: me?.p ?? 0 };
};

/** The beast loses this many times the damage that its guards take. */
const DAMAGE_FACTOR = 4;

export const answers = serveActivity(
  ID,
  player => {
    const nids = KINDS.map((_, kind) => guardsOf(player, kind));
    const pn = Object.entries(KIND_AT).map(([position, kind], index) => {
      const beast = newBeast(nids[kind]!, kind, STAY_MS - index * 2 * MINUTE_MS);
      return [position, beast] as const;
    });
    return {
      vo: {
        npc: nids.map(nid => `${nid},1`).join(';'),
        ...Object.fromEntries(KINDS.map(({ gold }, kind) => [`reward${kind + 1}`, prizes(gold)])),
      },
      pn: Object.fromEntries(pn),
      rcd: UPDATE_MS,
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
      const beast = beastsOf(player)[pos];
      if (!beast || beast.st) return GONE;
      if (restLeft(player)) return RESTING;
      const { fightReward } = KINDS[KIND_AT[pos]!]!;
      const fr = fightOf(player, hids, enemiesOf(beast.nid), { type: 32, name: NAMES[KIND_AT[pos]!] });
      const dealt = fr.pas[0]!.us.reduce((sum, { thp, shp = 0 }) => sum + thp - shp, 0);
      strike(player, pos, dealt * DAMAGE_FACTOR);
      player.state['beasts rest'] = now() + REST_MS;
      const ob = isFirstToday(player, `fight ${pos}`) ? grant(player, pairs(fightReward)) : [];
      return { fr, ob, news: { spn: { k: pos, v: beast }, my: ownStanding(player, pos), acd: REST_MS } };
    },
    6140: (_, __, player) => ({ news: { pn: beastsOf(player), rcd: UPDATE_MS } }),
  },
);

export const viewArgs = { 52401: '"1"' };
