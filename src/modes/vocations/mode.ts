import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { event } from '../../core/EventMgr';
import { GameData, type RowOf } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';
import { exact } from '../../core/values';
import { ItemConfig } from '../../ui';
import { Mode } from '../shared/define';

export const VOCATIONS = [1, 2, 3, 4] as const;
const FIRST_NAME = 21504;

/** The player has selected another vocation. */
export const ENTERNEWAREAS_CHANGEID = event<number>('ENTERNEWAREAS_CHANGEID');

/** Training for all generals of a vocation: levels give attributes, and stages raise these by a percentage. */
export const enterAreas = new Mode({
  system: 72,
  field: 'enterAreas',
  /** Level and stage of each vocation whose training has begun. */
  data: { l: {} as Record<number, number>, j: {} as Record<number, number> },
  load: 6541,
  requests: {
    enterAreasLVUp: {
      type: 6542,
      body: (vocationType: number) => ({ vocationType }),
      lock: 'eachTap',
      toast: 21523,
    },
    enterAreasStarUp: { type: 6543, body: (vocationType: number) => ({ vocationType }), toast: 21524 },
  },
  view: 51600,
  red: () => VOCATIONS.some(vocation => lvRed(vocation) || starRed(vocation)),
  redOn: [CommEvent.DAOJU_GX],
  jumps: { 51600: [] },
});

export const nameOf = (vocation: number): string => App.tr(FIRST_NAME - 1 + vocation);

type LevelRow = RowOf<'marquis_upgrade'>;
type StageRow = RowOf<'marquis_promote'>;

export const levelOf = (vocation: number): number => enterAreas.data.l[vocation] ?? 0;
export const stageOf = (vocation: number): number => enterAreas.data.j[vocation] ?? 0;

export const levelRow = (vocation: number, level: number): LevelRow | undefined =>
  Object.values(GameData.config['marquis_upgrade'] ?? {}).find(row => row.vocation === vocation && row.level === level);
export const stageRow = (vocation: number, stage: number): StageRow | undefined =>
  Object.values(GameData.config['marquis_promote'] ?? {}).find(row => row.vocation === vocation && row.stage === stage);

/** Returns the share that a vocation's stage adds to the attributes of its level. */
export const bonusOf = (vocation: number): number => Number(stageRow(vocation, stageOf(vocation))?.addvalue ?? 0);

export const percent = (share: number): number => Math.floor(exact(100 * share));

/** Whether a vocation's level is high enough for a stage. */
export const hasLevelFor = (vocation: number, { limit }: StageRow): boolean =>
  levelOf(vocation) > 0 && limit <= levelOf(vocation);

export const canPay = ({ k, v }: KV): boolean => ItemConfig.getItemCount(k) >= v;
/** Whether the player has more than the cost. The red dot appears only if something would be left over. */
export const isAbundant = (cost: KV | undefined): boolean =>
  cost !== undefined && ItemConfig.getItemCount(cost.k) > cost.v;

export const lvRed = (vocation: number): boolean =>
  isAbundant(pairs(levelRow(vocation, levelOf(vocation) + 1)?.levelcost)[0]);

export function starRed(vocation: number): boolean {
  const next = stageRow(vocation, stageOf(vocation) + 1);
  return next !== undefined && hasLevelFor(vocation, next) && isAbundant(pairs(next.stagecost)[0]);
}
