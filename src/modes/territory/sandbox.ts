import { heroes } from '../../../resource/config/heroes';
import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { everyDay, now, phases } from '../../../sandbox/life';
import { grant, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { sellTry } from '../../../sandbox/tries';
import { enemiesOf, fightOf, powerOf, toEnemyUnits, viewableLineUps } from '../../battle/sandbox';
import { DAY_S } from '../../engine/time';
import type { TaskState } from './mode';
import { territory_base, territory_init, territory_soulglory } from './tables';

type Row = (typeof territory_base)[number];

const TRIES = 5;
const WEEK = 7 * DAY_S;
const LANDS = [1, 2, 3, 4];
/** Land that is closed at first, and how many days each one stays closed. */
const [CLOSED_LAND, CLOSED_DAYS] = [4, 2];
const rows: Row[] = Object.values(territory_base);
const setting = (name: string): string => territory_init[name]!.value;

interface Campaign {
  /** Tries left, and tries bought. */
  f: number;
  b: number;
  /** For how many days each land stays closed. */
  tc: Record<number, number>;
  /** Highest checkpoint cleared, by land and storey. */
  p: Record<number, Record<number, number>>;
  /** Tasks whose reward was claimed. */
  claimed: number[];
  /** General whose figure represents each land. */
  nid: Record<number, number>;
}

function campaignOf(player: Player): Campaign {
  player.state['territory'] ??= begin(player);
  return player.state['territory'];
}

/** Returns the initial progress. An experienced player has been to all lands. */
function begin(player: Player): Campaign {
  const storeys = Math.max(0, Math.floor((player.record.l - 27) / 8));
  const p = Object.fromEntries(
    LANDS.filter(() => storeys).map(land => [
      land,
      Object.fromEntries(
        rows.filter(row => row.type === land && row.storey <= storeys + 1 - (land % 2)).map(toProgress),
      ),
    ]),
  );
  const nid = Object.fromEntries(LANDS.map(land => [land, heroes.find(({ country }) => country === land)!.id]));
  const campaign = { f: TRIES, b: 0, tc: { [CLOSED_LAND]: CLOSED_DAYS }, p, claimed: [] as number[], nid };
  // The reward of the last completed task was not claimed yet.
  campaign.claimed = Object.values(tasks(campaign))
    .flatMap(({ id, f }) => (f ? id : []))
    .slice(0, -1);
  return campaign;
}

const toProgress = ({ storey, checkpoint }: Row): [number, number] => [storey, checkpoint];

const season = phases('territory', { running: WEEK }, player => {
  const tc = { [1 + (Math.floor(now() / 1000 / WEEK) % LANDS.length)]: CLOSED_DAYS };
  campaignOf(player).tc = tc;
  player.push(6536, { tc, ccd: season.left(player) });
});

const clearedIn = (campaign: Campaign, land: number): number =>
  rows.filter(
    ({ type, storey, checkpoint }) => (!land || type === land) && checkpoint <= (campaign.p[type]?.[storey] ?? 0),
  ).length;

/** Returns all tasks with their progress. They are sent again after each cleared checkpoint. */
const tasks = (campaign: Campaign): Record<number, TaskState> =>
  Object.fromEntries(
    Object.values(territory_soulglory).map(({ id, vocation, value }) => {
      const p = clearedIn(campaign, vocation);
      return [id, { id, p, f: Number(p >= value), r: Number(campaign.claimed.includes(id)) }];
    }),
  );

everyDay(player => {
  const campaign = campaignOf(player);
  const tc = Object.fromEntries(Object.entries(campaign.tc).map(([land, days]) => [land, Math.max(0, days - 1)]));
  Object.assign(campaign, { f: TRIES, b: 0, tc });
  player.push(6536, { f: TRIES, b: 0, tc });
});

/** Takes a try, or a token if no try is left. */
const pay = (player: Player, campaign: Campaign): boolean => {
  if (campaign.f) campaign.f--;
  else return Boolean(take(player, pairs(setting('battleId'))));
  return true;
};

const rowAt = (type: number, storey: number, card: number): Row | undefined =>
  rows.find(row => row.type === type && row.storey === storey && row.checkpoint === card);

/** Whether a checkpoint can be fought: all earlier ones of the land, also on lower storeys, must be cleared. */
const isNext = ({ p }: Campaign, row: Row): boolean => {
  const before = rows[rows.indexOf(row) - 1];
  return before?.type !== row.type || (p[row.type]?.[before.storey] ?? 0) >= before.checkpoint;
};

/** Returns the name of a checkpoint's defender, which its description contains. */
const holderOf = ({ explain }: Row): string => />(.+?)</.exec(explain)?.[1] ?? '';

// Type 0 of a `LookRequest`: the key is the id of a group of enemies. Activity bosses use this type too.
viewableLineUps[0] = (_, npc) => enemiesOf(Number(npc));

/** In requests, `type` is the land, and `card` the checkpoint. */
export const answers: Answers = {
  6531: (_, player) => {
    const { claimed, ...campaign } = campaignOf(player);
    return { ...campaign, ccd: season.left(player), ms: tasks(campaignOf(player)) };
  },
  6532: ({ type, storey, card, hids }, player) => {
    const campaign = campaignOf(player);
    const row = rowAt(type, storey, card);
    if (!row || campaign.tc[type] || !isNext(campaign, row) || !pay(player, campaign)) return NOT_ENOUGH;
    const fr = fightOf(player, hids, enemiesOf(row.npc), { type: 28, name: holderOf(row) });
    const isFirst = card > (campaign.p[type]?.[storey] ?? 0);
    const sp = { [type]: { [storey]: card } };
    if (!fr.w || !isFirst) return { f: campaign.f, sp, fr, ob: fr.w ? grant(player, pairs(row.show)) : [] };
    campaign.p[type] = { ...campaign.p[type], [storey]: card };
    return { f: campaign.f, sp, sm: tasks(campaign), fr, ob: grant(player, pairs(row.reward)) };
  },
  6533: ({ type, storey, card }, player) => {
    const campaign = campaignOf(player);
    const row = rowAt(type, storey, card);
    if (!row || card > (campaign.p[type]?.[storey] ?? 0) || !pay(player, campaign)) return NOT_ENOUGH;
    return { f: campaign.f, ob: grant(player, pairs(row.show)) };
  },
  6534: (_, player) => {
    const campaign = campaignOf(player);
    if (!sellTry(player, setting('price'), campaign.b, Number(setting('purchase')))) return NOT_ENOUGH;
    return { f: ++campaign.f, b: ++campaign.b };
  },
  6535: ({ taskId }, player) => {
    const campaign = campaignOf(player);
    const task = tasks(campaign)[taskId];
    if (!task?.f || task.r) return NOT_ENOUGH;
    campaign.claimed.push(taskId);
    return { sm: { [taskId]: { ...task, r: 1 } }, ob: grant(player, pairs(territory_soulglory[taskId]!.reward)) };
  },
  6537: ({ type, storey }) => ({
    tnv: rows
      .filter(row => row.type === type && row.storey === storey)
      .map(row => ({ hs: toEnemyUnits(enemiesOf(row.npc)), sc: powerOf(row.npc), n: holderOf(row) })),
  }),
};

export const startingItems = '30119:3';

export const commands: Commands = {
  lands: {
    help: "TRIES [LAND STOREY CHECKPOINT]   set the player's tries, and the last checkpoint cleared in a land",
    run(player, f = '5', land = '1', storey = '0', checkpoint = '5') {
      const campaign = campaignOf(player);
      campaign.f = Number(f);
      if (Number(storey)) {
        const lowerStoreys = rows
          .filter(row => row.type === Number(land) && row.storey < Number(storey))
          .map(toProgress);
        campaign.p[Number(land)] = { ...Object.fromEntries(lowerStoreys), [storey]: Number(checkpoint) };
      }
      player.push(6536, { f: campaign.f, p: campaign.p, sm: tasks(campaign) });
    },
  },
};

const foe = (pos: number) => `${pos}: { tid: ${heroes[pos]!.id}, lv: 40, sr: 5 }`;

export const viewArgs = {
  51401: '1, 4, 3',
  51403: `{ place: [1, 4, 3], vo: { sc: 640000, n: '东海守军', hs: { ${[1, 2, 3, 4, 5, 6].map(foe).join(', ')} } } }`,
};
