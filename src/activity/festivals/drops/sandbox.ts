import type { Player } from '../../../../sandbox/answers';
import type { Pairs } from '../../../../sandbox/player';
import { activityOf, CLAIM_PERIOD, serveActivity, withEnd } from '../../sandbox';

const ID = 10_034;
const RUNNING = 1;
const TOKEN = 28;
const MINUTES_PER_TOKEN = 10;

/** Tokens that the player has found so far. */
export const startingItems = `${TOKEN}:860`;

export const tokensIn = (player: Player, minutes: number): Pairs => {
  const v = activityOf(player, ID)?.actState === RUNNING ? Math.floor(minutes / MINUTES_PER_TOKEN) : 0;
  return v ? [{ k: TOKEN, v }] : [];
};

const tvo = { item: `${TOKEN}:1`, show: '30102;30012;30101;30004;2', shop: 104 };

export const answers = serveActivity(ID, () => withEnd({ tvo }, 'rms', CLAIM_PERIOD));
