import type { Answers, Commands, Player } from '../../../../sandbox/answers';
import { boards, rankByProgress } from '../../../../sandbox/board';
import { simulate } from '../../../../sandbox/life';
import { grant, pairs, pickRandom } from '../../../../sandbox/player';
import { people } from '../../../../sandbox/world';
import { activityOf, onPayment, serveActivity } from '../../sandbox';

const ID = 10_062;
const MAX_OPENED = 30;
const [GONE, LIMIT_REACHED] = [1, 2];
/** Numbers of the rankings by opened and by sent envelopes. */
const [OPENED, SENT] = [21, 22];
/** Interval between envelopes in ms. */
const PAUSE_MS = 90_000;
const PRIZES = pairs('1:8;1:18;1:66;2:20000;30201:2');

/** Kinds of envelopes: pictures while falling, when caught and when open, and how many seconds they last. */
const vo = Object.fromEntries(
  ['shi', 'jin'].map((paper, index) => [
    index + 1,
    { icon: `hb_img_${paper}_png`, inter: `hb_img_${paper}1_png`, rec: `hb_img_${paper}2_png`, time: 15 - 3 * index },
  ]),
);

function fall(player: Player): void {
  const activity = activityOf(player, ID);
  if (!activity) return;
  const uid = (activity['uid'] ?? 0) + 1;
  activity['uid'] = uid;
  // Every third envelope comes from the game itself.
  const { name, level, head, frame } = people[uid % people.length]!;
  // `n` is 1 if a player has sent the envelope.
  const sender = uid % 3 ? { n: 1, name, lv: level, icon: head, hk: frame } : {};
  player.push(2107, { id: ID, red: { uid, taskId: uid % 3 ? 1 : 2, ...sender } });
}

simulate('envelopes', PAUSE_MS, fall);

/** Returns a ranking by opened or by sent envelopes. `most` is how many the player in first place has. */
const rankingBy = (countField: string, goldField: string, ownField: string, most: number) => (player: Player) => {
  const { as, me } = rankByProgress(
    player,
    place => Math.ceil(most / place),
    activityOf(player, ID)?.[ownField] ?? 0,
    countField,
  );
  const filled = (row: object) => ({ ...row, [goldField]: 18 * (row as Record<string, number>)[countField]! });
  return { as: as.map(row => ({ ...row, ...filled(row) })), me: filled(me) };
};
boards[OPENED] = rankingBy('hr', 'yb', 'take', MAX_OPENED);
boards[SENT] = rankingBy('sh', 'sy', 'sent', 90);

onPayment(ID, ({ sent = 0 }) => ({ sent: sent + 1 }));

export const answers: Answers = serveActivity(ID, () => ({ vo, take: 0, taken: [] }), {
  2215({ take, taken }, { id }, player) {
    if (take >= MAX_OPENED) return { s: LIMIT_REACHED };
    // Every seventh envelope has already been taken.
    if (taken.includes(id) || id % 7 === 0) return { s: GONE };
    return { s: 0, take: take + 1, taken: [...taken, id], ob: grant(player, [pickRandom(PRIZES)]) };
  },
});

export const commands: Commands = {
  envelope: {
    help: '[NUMBER]   start a shower of this many red envelopes',
    run(player, count = '1') {
      for (let left = Number(count); left > 0; left--) fall(player);
    },
  },
};

export const viewArgs = { 20163: JSON.stringify({ uid: 1, taskId: 1, n: 1, name: people[0]!.name, lv: 60 }) };
