import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { now } from '../../../sandbox/life';
import { grant, isNew, type Pairs, pairs } from '../../../sandbox/player';
import { ALREADY_CLAIMED } from '../../../sandbox/refusals';
import { sum } from '../../core/kv';
import { HOUR_MS } from '../../engine/time';
import { mail_init, mail_system } from './tables';

const PAGE_SIZE = 12;
const [KEPT_SECONDS, MAX_MAILS] = [mail_init['mailTime'], mail_init['mailMaxNum']].map(setting =>
  Number(setting!.value),
);
/** Id of a new player's first mail. For this id, `exampleMail` returns the announcement. */
const WELCOME = 27;

interface Mail {
  id: number;
  /** Id of the template; 0 for a mail with its own text. */
  mid: number;
  title?: string;
  content?: string;
  /** Values for the template. */
  rc?: string[];
  /** Time at which the mail was sent. */
  st: number;
  /** Whether it was read, whether its attachments were claimed, and the attachments. */
  o: number;
  get: number;
  r?: Pairs;
}

const EXAMPLE_GOODS = ['', '1:200', '1:100;2:50000;30101:2', '30101:2;30102:1;30103:1;2:100000;1:50;30104:3;30112:5'];

const ANNOUNCEMENT = [
  '群雄逐鹿，天下未定。感谢您与我们一路同行。',
  '随信奉上几件薄礼：招募令可往聚贤阁寻访名将，改名卡可换一个响亮的名号。',
  '征战所得每过几个时辰便会装满，记得常回来领取。若遇强敌，不妨加入军团，与同袍并肩作战。',
];

const exampleMail = (id: number, st: number): Mail => ({
  id,
  st,
  o: Number(id % 5 === 4),
  get: 0,
  r: pairs(EXAMPLE_GOODS[id % EXAMPLE_GOODS.length]!),
  ...[
    { mid: 1, rc: ['战力榜', String(id)] },
    { mid: 2, rc: ['今日八时'] },
    { mid: 3, rc: ['桃园'] },
    {
      mid: 0,
      title: '致各位主公的一封信',
      content: ['主公：', ...ANNOUNCEMENT, '', '愿君早日一统山河！'].join('\n    '),
    },
  ][id % 4]!,
});

function mailbox(player: Player): { mails: Mail[]; next: number } {
  player.state['mails'] ??= {
    next: 31,
    mails: isNew(player)
      ? [exampleMail(WELCOME, now())]
      : Array.from({ length: 30 }, (_, index) => exampleMail(30 - index, now() - index * 5 * HOUR_MS)),
  };
  const box = player.state['mails'];
  box.mails = box.mails.filter(({ st }: Mail) => now() - st < KEPT_SECONDS! * 1000).slice(0, MAX_MAILS);
  return box;
}

const isClaimable = ({ get, r }: Mail) => !get && Boolean(r?.length);
/** Returns whether there are unread mails (`r`), and attachments to claim (`g`). */
const flags = (mails: Mail[]) => ({ r: Number(mails.some(({ o }) => !o)), g: Number(mails.some(isClaimable)) });

function deliver(player: Player, mail: Omit<Mail, 'id'>): void {
  const box = mailbox(player);
  const newMail = { ...mail, id: box.next++ };
  box.mails.unshift(newMail);
  player.push(2753, { m: [newMail], ...flags(box.mails) });
}

/** Templates of the mails with prizes: for a place on a board, or for a tier of the ladder. */
const [PLACE, TIER] = [1, 4];

/** Sends a mail with items. Its title names the board for which they are. */
const mailGoods = (player: Player, template: number, rc: string[], r: Pairs): void =>
  deliver(player, {
    mid: 0,
    title: `${rc[0]}奖励`,
    content: mail_system[template]!.content,
    rc,
    st: now(),
    o: 0,
    get: 0,
    r,
  });

/** Sends the prize for a place on a board. */
export const mailPrize = (player: Player, board: string, place: number, r: Pairs): void =>
  mailGoods(player, PLACE, [board, String(place)], r);

/** Whether a place is in a range of the tables: "4", "4-10" or "4,10". */
function isAmong(place: number, rank: string): boolean {
  const [first = 0, last = first] = rank.split(/[-,]/).map(Number);
  return first <= place && place <= last;
}

/** Sends the prize for a place on a board, from prizes like "1,items|2-5,items". */
export function mailPrizeFromText(player: Player, board: string, place: number, prizes: string): void {
  const bands = prizes.split('|').map(band => band.split(/,(.*)/));
  const rows = bands.map(([rank = '', reward = '']) => ({ rank, reward }));
  mailPrizeFromTable(player, board, place, { ...rows });
}

/** Sends the prize for a place on a board, from the rows of a table. */
export function mailPrizeFromTable(
  player: Player,
  board: string,
  place: number,
  rows: Record<number, { rank: string; reward: string }>,
): void {
  const row = Object.values(rows).find(({ rank }) => isAmong(place, rank));
  if (row) mailPrize(player, board, place, pairs(row.reward));
}

/** Sends the prize for a tier of the ladder. */
export const mailTierPrize = (player: Player, ladder: string, tier: string, r: Pairs): void =>
  mailGoods(player, TIER, [ladder, tier], r);

/** Sends a mail with its own text. Items that occur several times are added up. */
export const mailLetter = (player: Player, title: string, content: string, r: Pairs): void =>
  deliver(player, { mid: 0, title, content, st: now(), o: 0, get: 0, r: sum(r) });

/** Sends rewards that the player has earned but not claimed, if there are any. `name` says for what they are. */
export function mailUnclaimed(player: Player, name: string, rewards: Pairs): void {
  const left = rewards.filter(({ v }) => v > 0);
  if (left.length) mailLetter(player, `${name}奖励`, '主公尚有奖励未领取，特此送达。', left);
}

export const answers: Answers = {
  2750: ({ count = 0 }, player) => {
    const { mails } = mailbox(player);
    return { m: mails.slice(count, count + PAGE_SIZE), t: mails.length, ...flags(mails) };
  },
  2751: ({ mid }, player) => {
    const { mails } = mailbox(player);
    const read = mails.filter(({ id, o }) => !o && (!mid || id === mid));
    for (const mail of read) mail.o = 1;
    return { ids: read.map(({ id }) => id), ...flags(mails) };
  },
  2752: ({ mid }, player) => {
    const { mails } = mailbox(player);
    const taken = mails.filter(mail => isClaimable(mail) && (!mid || mail.id === mid));
    if (!taken.length) return ALREADY_CLAIMED;
    for (const mail of taken) Object.assign(mail, { o: 1, get: 1 });
    const ob = grant(player, sum(...taken.map(({ r = [] }) => r)));
    return { ids: taken.map(({ id }) => id), ob, ...flags(mails) };
  },
};

export const commands: Commands = {
  mail: {
    help: '[none]   receive a mail, or delete all mails',
    run(player, what = '') {
      const box = mailbox(player);
      if (what === 'none') {
        const rm = box.mails.map(({ id }) => id);
        box.mails = [];
        player.push(2753, { rm, r: 0, g: 0 });
        return;
      }
      deliver(player, exampleMail(box.next, now()));
    },
  },
};

export const viewArgs = { 30801: '29' };
