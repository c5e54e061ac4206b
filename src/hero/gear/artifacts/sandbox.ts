import type { Answers, Player } from '../../../../sandbox/answers';
import { updateWearer, wornPieces } from '../../../../sandbox/hero/roster';
import { discard, grant, multiply, owned, type Pairs, pairs, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { sum } from '../../../core/kv';
import { artifact_base, artifact_init, artifact_level } from './tables';

const COIN = 2;
const CURRENCY = 6;
const FEE = pairs(artifact_init['spend']!.value);

interface Artifact {
  id: number;
  tid: number;
  /** Level. */
  slv: number;
}

export const startingItems = '50001:2;50002:4;50004:1;50010:3;50019:1;50023:2';

function unworn(player: Player): Artifact[] {
  const worn = wornPieces(player, 'paf');
  return owned<Artifact>(player, 'uaf').filter(({ id }) => !worn.has(id));
}

export const answers: Answers = {
  2620: (_, player) => ({ as: owned(player, 'uaf') }),
  2621: ({ afId }, player) => {
    const all = owned<Artifact>(player, 'uaf');
    const artifact = all.find(({ id }) => id === afId);
    const next = artifact && artifact_level[artifact.slv + 1];
    if (!next) return CONDITION_NOT_MET;
    const spare = unworn(player).filter(({ id, tid, slv }) => tid === artifact.tid && !slv && id !== afId);
    const copies = spare.slice(0, next.expend);
    const price: Pairs = [{ k: COIN, v: next.coin }];
    if (copies.length < next.expend) price.push({ k: CURRENCY, v: next.expend - copies.length });
    if (!take(player, price)) return NOT_ENOUGH;
    artifact.slv++;
    const rm = discard(
      player,
      'uaf',
      copies.map(({ id }) => id),
    );
    updateWearer(player, 'paf', afId);
    player.state['strengthened'] = (player.state['strengthened'] ?? 0) + 1;
    // `t` numbers the upgrades, so that the client can ignore outdated replies.
    return { id: afId, t: player.state['strengthened'], slv: artifact.slv, rm };
  },
  /** Dismantles copies. Each upgraded copy costs a fee, and refunds all costs of its levels. */
  2622: ({ afIds }, player) => {
    const picked = String(afIds).split(',').map(Number);
    const copies = unworn(player).filter(({ id }) => picked.includes(id));
    const fee = multiply(FEE, copies.filter(({ slv }) => slv).length);
    if (!copies.length || !take(player, fee)) return NOT_ENOUGH;
    const rm = discard(
      player,
      'uaf',
      copies.map(({ id }) => id),
    );
    const levels = copies.flatMap(({ slv }) => Object.values(artifact_level).slice(0, slv));
    const ob = sum(
      ...copies.map(({ tid }) => pairs(artifact_base[tid]!.recovery)),
      ...levels.map(({ coin, expend }) => [
        { k: COIN, v: coin },
        { k: CURRENCY, v: expend },
      ]),
    );
    return { rm, ob: grant(player, ob) };
  },
};
