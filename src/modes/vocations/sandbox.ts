import type { Answers, Player } from '../../../sandbox/answers';
import { updateSharedAttributes, vocationBonuses } from '../../../sandbox/hero/roster';
import { isNew, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { marquis_promote, marquis_upgrade } from './tables';

export const startingItems = '30326:240;30327:36';

const VOCATIONS = 4;

/** Level and stage of each vocation. */
type Training = Record<'l' | 'j', Record<number, number>>;

function trainingOf(player: Player): Training {
  player.state['vocations'] ??= isNew(player) ? { l: {}, j: {} } : { l: { 1: 12, 2: 9, 3: 4 }, j: { 1: 2, 2: 1 } };
  return player.state['vocations'];
}

const levelRow = (vocation: number, level = 0) => marquis_upgrade[vocation * 1000 + level];
const stageRow = (vocation: number, stage = 0) => marquis_promote[vocation * 100 + stage];

/** Healers (5) have no training of their own, but share that of the strategists (4). */
vocationBonuses.push((player, type) => {
  const vocation = Math.min(type, VOCATIONS);
  const { l, j } = trainingOf(player);
  const bonus = 1 + Number(stageRow(vocation, j[vocation])?.addvalue ?? 0);
  const attributes = pairs(levelRow(vocation, l[vocation])?.addattr ?? '');
  return attributes.map(({ k, v }) => ({ k, v: Math.floor(Number((v * bonus).toFixed(6))) }));
});

export const answers: Answers = {
  6541: (_, player) => trainingOf(player),
  6542: ({ vocationType }, player) => {
    const { l } = trainingOf(player);
    const next = levelRow(vocationType, (l[vocationType] ?? 0) + 1);
    if (!next || !pairs(next.levelcost).some(cost => take(player, [cost]))) return NOT_ENOUGH;
    l[vocationType] = next.level;
    updateSharedAttributes(player);
    return { l };
  },
  6543: ({ vocationType }, player) => {
    const { l, j } = trainingOf(player);
    const next = stageRow(vocationType, (j[vocationType] ?? 0) + 1);
    if (!next || (l[vocationType] ?? 0) < next.limit || !take(player, pairs(next.stagecost))) return NOT_ENOUGH;
    j[vocationType] = next.stage;
    updateSharedAttributes(player);
    return { j };
  },
};
