import { type LineUp, membersOf, SaveArrayType } from '../../battle/lineUp';
import { App } from '../../core/App';
import { merged, timesLeft } from '../../core/fields';
import { GameData, type RowOf, setting } from '../../core/GameData';
import { patchMap } from '../../core/merge';
import { defineModule } from '../../core/module';
import { TREASURE_HALL } from '../../core/views/screens';
import { Mode } from '../shared/define';
import { type StageState, stageAt } from '../shared/stages';

export type Level = RowOf<'practice_base'>;

/** Values by faction, from 1 to 4. */
type ByFaction<T> = Record<string, T>;

const LEVELS = 43_201;
const BOARD = 43_202;
const FIGHT_TYPE = 13;
/** Index of the additional purchases among the effects of the privilege card. */
const MORE_TRIES = 1;

/** Levels for each faction, which is open on certain days. Line-ups need generals of its country. */
export const campTrial = new Mode({
  system: 36,
  field: 'campTrial',
  data: {
    /** Tries left, tries bought today, and days left of the privilege card. */
    ct: 0,
    bft: 0,
    days: 0,
    /** Next level to fight, and the highest level that was ever cleared. */
    location: merged({} as ByFaction<number>, patchMap),
    pass: merged({} as ByFaction<number>, patchMap),
    /** How long each faction is still open. */
    time: timesLeft('ms'),
    /** Line-ups of the last attacks. */
    aas: {} as ByFaction<LineUp>,
  },
  load: 5621,
  requests: {
    buy: { type: 5622, body: (num: number) => ({ num }), toast: 6272 },
    challenge: {
      type: 5624,
      body: (ty: number, st: number, hids: string) => ({ hids, ty, st }),
      fight: (_, ty: number) => ({ fromView: undefined, after: () => openLevels(ty) }),
    },
    sweep: { type: 5625, body: (ty: number, st: number) => ({ ty, st }) },
  },
  pushes: { 5623: { ifRefused: 'toast' } },
  view: 43_200,
  red: ({ ct }) => ct > 0,
  jumps: { 4101: [] },
  ctrl: { 10045: 'openCampTrialView' },
  operations: {
    openCampTrialRnkView: (): unknown => campTrial.isUnlocked(true) && App.ViewMgr.open(BOARD),
    openCampTrialLevelView: (type: number): unknown => openLevels(type),
  },
  fight: { type: FIGHT_TYPE, closes: [LEVELS, TREASURE_HALL] },
});

/** Opens a faction's levels above the choice of factions. */
export function openLevels(type: number): unknown {
  return campTrial.open() && App.ViewMgr.open(LEVELS, type);
}

export const factionRow = (type: number): RowOf<'practice_type'> | undefined =>
  GameData.config['practice_type']?.[type];

export const levelsOf = (type: number): Level[] =>
  Object.values(GameData.config['practice_base'] ?? {}).filter(level => level.type === type);

export const isOpenNow = (type: number): boolean => (campTrial.data.time[type]?.left() ?? 0) > 0;

export const currentLevel = (type: number): number => campTrial.data.location[type] ?? 1;

export const stageStateOf = ({ type, storey }: Level): StageState => stageAt(storey, currentLevel(type) - 1);

/** Whether a level was ever cleared. Its first victory gives better rewards. */
export const wasPassed = ({ type, storey }: Level): boolean => storey <= (campTrial.data.pass[type] ?? 0);

const privilegeEffect = (index: number): number =>
  campTrial.data.days > 0 ? Number(setting('practice_init', 'prEffect').split(',')[index]) : 0;

export const triesForSale = (): number =>
  Math.max(0, Number(setting('practice_init', 'purchase')) + privilegeEffect(MORE_TRIES) - campTrial.data.bft);

/** Returns the line-up of the faction's last attack, or the one that others see. */
function lineUpOf(type: number): LineUp {
  const own = campTrial.data.aas[type];
  return membersOf(own).length ? own! : App.UserData.battle.getLayout(SaveArrayType.SHOW);
}

export default defineModule({
  attackLineUps: { [FIGHT_TYPE]: (type = 1) => lineUpOf(type) },
  pointsAt: { 66: ({ inf }: { inf: Level }) => inf.storey === currentLevel(inf.type) },
  trades: {
    buyTrialTries: count => void campTrial.proxy.buy(count),
    trialTriesBought: () => campTrial.data.bft,
    trialTriesChanged: campTrial.changed,
  },
});
