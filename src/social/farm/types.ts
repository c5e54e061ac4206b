import type { Countdown } from '../../core/countdown';
import type { KV } from '../../core/kv';
import type { FarmValues } from './FarmModel';

/** State of a field. */
export enum Field {
  EMPTY = -1,
  GROWING = 0,
  PESTS = 1,
  DROUGHT = 2,
}

export interface Convoy {
  id: number;
  /** Name, server and combat power of the owner. */
  n: string;
  sa: string;
  sc: number;
  /** Id and amount of the grain. */
  c: number;
  num: number;
  /** Milliseconds until the convoy arrives, as sent by the server. `left` counts them down. */
  cd: number;
  left: Countdown;
  /** Whether it is escorted. */
  f?: number;
  /** How often it was robbed. */
  rn?: number;
  /** Reason why this player may not rob it. */
  r?: number;
}

export interface FriendField {
  /** Id and name of the friend, the crop, and the state of the field. */
  fid: number;
  n: string;
  cid: number;
  st: Field;
}

/** Result of a convoy. */
export interface ConvoySummary {
  /** Id of the grain. */
  c: number;
  /** Rewards before the duty, the duty itself, and the bonus for a large load. */
  base?: KV;
  tax?: KV;
  extra?: KV;
  rps?: Robbery[];
}

/** Attempt to rob the player's convoy. */
export interface Robbery {
  /** 1: the convoy was defended; 2: it was robbed. */
  ty: number;
  /** Name of the robber, and his loot. */
  args: string[];
  /** Id of the robber. */
  coachId: number;
}

/** Result of a crop. */
export interface HarvestSummary {
  /** Id of the grain, its amount, and the part lost to pests or drought. */
  id: number;
  ob: number;
  lo: number;
  /** How often friends (`hp`) and stewards (`hd`) have helped, by trouble: 1 for pests, 2 for drought. */
  hp?: Record<number, number>;
  hd?: Record<number, number>;
}

/** Entry of the farm's records. */
export interface FarmRecord {
  /** Time, and name of the friend. */
  t: number;
  n: string;
  /** 0: the player has helped a friend; 1: the friend has helped the player. */
  ht: number;
  /** 0: with pests; 1: with drought. */
  ho: number;
}

export interface ConvoyRecord {
  /** Time, name of the owner, and id of the grain. */
  t: number;
  n: string;
  c: number;
}

export interface RobberyRecord {
  /** Time and kind. */
  ti: number;
  t: number;
  args: string[];
  /** Id and type of the fight, for its replay. */
  fid: number | string;
  ty: number;
  /** Id of the robber, if the player can strike back. */
  target?: number;
}

type SentConvoy = Omit<Convoy, 'left'>;

/** Body of replies and pushes: changed values of the farm, and further records. */
export interface FarmBody extends FarmValues {
  /** Milliseconds until the crop is ripe, and until the steward leaves. */
  cd?: number;
  kcd?: number;
  /** Convoys on the road, and the player's own one. It is empty if he has none. */
  cs?: SentConvoy[];
  my?: SentConvoy | { id?: undefined };
  /** Id of a friend, and the new state of his field. */
  fid?: number;
  fst?: Field;
  ob?: KV[];
  reps?: FarmRecord[];
  trs?: ConvoyRecord[];
  /** Robberies that involve the player, and those among all players. */
  pps?: RobberyRecord[];
  sps?: RobberyRecord[];
}
