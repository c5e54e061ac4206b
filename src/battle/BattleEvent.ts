import { event } from '../core/EventMgr';

export const BattleEvent = {
  BATTLE_FIGHT_LOADDATA: event('BATTLE_FIGHT_LOADDATA'),
  /** A saved line-up has changed. */
  BATTLE_FIGHT_SAVE_ARRAY: event('BATTLE_FIGHT_SAVE_ARRAY'),
  /** A tester wants a fight: generals by place, attackers first. */
  BATTLE_FIGHT_REPORT_REQ: event<string>('BATTLE_FIGHT_REPORT_REQ'),
  FIGHT_LOAD_NPC_ARRAY: event<Opponent>('FIGHT_LOAD_NPC_ARRAY'),
  FIGHT_LOAD_ARRAY: event<Opponent>('FIGHT_LOAD_ARRAY'),
  /** The battle has closed, and the player is back where he came from. */
  BATTLE_FIGHT_CLOSE_FIGHT: event('BATTLE_FIGHT_END_FIGHT'),
  /** The server lets the player skip the fight. */
  BATTLE_SKIP_FIGHT_RES: event('BATTLE_SKIP_FIGHT_RES'),
  /** A place of the line-up being edited has changed; it may say who was chosen. */
  BATTLE_FIGHT_SELECT: event<number | string | undefined>('BATTLE_FIGHT_SELECT'),
  /** Somebody left the field; so many of the player's own still stand. */
  DIE_FINISH: event<number>('DIE_FINISH'),
} as const;

/** Somebody on the other side, as the player sees him before the fight. */
export interface EnemyUnit {
  tid: number;
  lv: number;
  sr?: number;
  c?: number;
  n?: string;
}

/** A line-up to fight against: who stands where, how strong they are, and whose they are. */
export interface Opponent {
  na: Record<number, EnemyUnit>;
  sc: number;
  n?: string;
}
