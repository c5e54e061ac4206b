import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { everyDay, untilMidnight } from '../../../sandbox/life';
import { grant, type Pairs, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { enemiesOf, fallen, fightOf } from '../../battle/sandbox';
import { sum } from '../../core/kv';
import { drawOnce } from '../../player/bag/sandbox';
import { atOpening, extraReward, hasReached } from '../shared/sandbox';
import { heropeerless_herochapter, heropeerless_heropic, heropeerless_init } from './tables';

const BIOGRAPHIES = 70;
const ALL_STARS = 3;
const BOXES = ['reward1', 'reward2', 'reward3'] as const;
/** Amount of stamina per purchase. */
const PORTION = 20;
const setting = (name: string): string => heropeerless_init[name]!.value;
const STAMINA = Number(setting('heropointid'));
const stages = Object.values(heropeerless_heropic);
type Stage = (typeof stages)[number];

interface Story {
  /** Stars by stage, and claimed chests by chapter and stars. */
  ct: Record<number, number>;
  sb: Record<number, Record<string, number>>;
  /** Fights and resets by stage, and purchases of stamina, all of today. */
  f: Record<number, number>;
  rs: Record<number, number>;
  bo: number;
}

/** Returns the initial progress: some chapters for a player of level 62, none for a new player. */
const initialStory = ({ record: { l } }: Player): Story => {
  const finished = stages
    .filter(({ difficulty }) => difficulty === 1)
    .slice(0, Math.max(0, Math.floor((l - 26) / 2.5)));
  const ct = Object.fromEntries(finished.map(({ id }, index) => [id, index % 5 === 4 ? 2 : ALL_STARS]));
  return { ct, sb: finished.length ? { 101: { 4: 1, 8: 1 } } : {}, f: {}, rs: {}, bo: 0 };
};

function storyOf(player: Player): Story {
  player.state['biographies'] ??= initialStory(player);
  return player.state['biographies'];
}

/** Returns the record, with the remaining time of the day. */
const recordOf = (player: Player) => ({ ...storyOf(player), s: untilMidnight() });

/** Refills the player's stamina. */
function refillStamina(player: Player): void {
  const missing = Number(setting('heropointmax')) - (player.holdings.get(STAMINA) ?? 0);
  if (missing > 0) grant(player, [{ k: STAMINA, v: missing }]);
}

everyDay(player => {
  Object.assign(storyOf(player), { f: {}, rs: {}, bo: 0 });
  player.push(6522, recordOf(player));
  if (hasReached(player, BIOGRAPHIES)) refillStamina(player);
});

atOpening(BIOGRAPHIES, refillStamina);

/** Returns the price of the day's nth purchase or reset, from a list such as "1-3,1:50;4-6,1:80". */
function priceAt(list: string, ordinal: number): Pairs {
  const entry = list.split(';').find(each => {
    const [from = 0, to = from] = each.split(',')[0]!.split('-').map(Number);
    return ordinal >= from && ordinal <= to;
  });
  return pairs(entry?.split(',')[1] ?? '');
}

const gains = (player: Player, { giftshow, randomgiftshow }: Stage): Pairs =>
  sum(pairs(giftshow), extraReward(player, drawOnce(randomgiftshow)));

const isOpen = ({ ct }: Story, beforeid: number): boolean => !beforeid || Boolean(ct[beforeid]);

export const answers: Answers = {
  6521: (_, player) => recordOf(player),
  6523: ({ num }, player) => {
    const story = storyOf(player);
    const price = Array.from({ length: num }, (_, more) =>
      priceAt(setting('buypointcost'), story.bo + more + 1),
    ).flat();
    const cost = price.reduce((sum, { v }) => sum + v, 0);
    if (price.length < num || !take(player, [{ k: 1, v: cost }])) return NOT_ENOUGH;
    story.bo += num;
    grant(player, [{ k: STAMINA, v: PORTION * num }]);
    return { bo: story.bo };
  },
  6524: ({ card, hids }, player) => {
    const story = storyOf(player);
    const row = heropeerless_heropic[card];
    if (!row || !isOpen(story, row.beforeid) || (story.f[card] ?? 0) >= row.battlecount) return NOT_ENOUGH;
    if (!take(player, [{ k: STAMINA, v: row.battlecost }])) return NOT_ENOUGH;
    story.f[card] = (story.f[card] ?? 0) + 1;
    const fr = fightOf(player, hids, enemiesOf(row.battleid), { type: 27 });
    if (!fr.w) return { f: story.f, fr, sr: 0, ob: [] };
    const sr = Math.max(1, ALL_STARS - Math.ceil(fallen(fr, hids) / 2));
    story.ct[card] = Math.max(sr, story.ct[card] ?? 0);
    return { f: story.f, pid: { k: card, v: story.ct[card] }, sr, fr, ob: grant(player, gains(player, row)) };
  },
  6525: ({ chapter, grade }, player) => {
    const story = storyOf(player);
    const row = heropeerless_herochapter[chapter];
    const box = BOXES[setting('herochapterbox').split(',').indexOf(grade)];
    const stars = stages
      .filter(({ difficulty, chapter: at }) => difficulty === row?.type && at === row.checkpoint)
      .reduce((sum, { id }) => sum + (story.ct[id] ?? 0), 0);
    if (!row || !box || stars < Number(grade) || story.sb[chapter]?.[grade]) return NOT_ENOUGH;
    story.sb[chapter] = { ...story.sb[chapter], [grade]: 1 };
    return { sb: story.sb, ob: grant(player, pairs(row[box])) };
  },
  6526: ({ card }, player) => {
    const story = storyOf(player);
    const reset = (story.rs[card] ?? 0) + 1;
    if (reset > Number(setting('remake')) || !take(player, priceAt(setting('stageresetcost'), reset)))
      return NOT_ENOUGH;
    story.rs[card] = reset;
    story.f[card] = 0;
    return { f: story.f, rs: story.rs };
  },
  6527: ({ card, num }, player) => {
    const story = storyOf(player);
    const row = heropeerless_heropic[card];
    if (!row || story.ct[card] !== ALL_STARS || (story.f[card] ?? 0) + num > row.battlecount) return NOT_ENOUGH;
    if (!take(player, [{ k: STAMINA, v: row.battlecost * num }])) return NOT_ENOUGH;
    story.f[card] = (story.f[card] ?? 0) + num;
    return { f: story.f, ob: grant(player, sum(...Array.from({ length: num }, () => gains(player, row)))) };
  },
  6528: (_, player) => recordOf(player),
};

export const startingItems = `${STAMINA}:80`;

export const commands: Commands = {
  stories: {
    help: 'STAGES   set how many stages of the biographies are won with all stars',
    run(player, won = '0') {
      const ct = Object.fromEntries(stages.slice(0, Number(won)).map(({ id }) => [id, ALL_STARS]));
      Object.assign(storyOf(player), { ct, sb: {}, f: {}, rs: {}, bo: 0 });
      player.push(6522, recordOf(player));
    },
  },
};

export const viewArgs = { 51301: '104', 51303: '1014', 51304: "'1:50;30101:2;30203:1'" };
