import { event } from '../core/EventMgr';

export const BattleEvent = {
  /** The player's line-ups have loaded. */
  BATTLE_FIGHT_LOADDATA: event('BATTLE_FIGHT_LOADDATA'),
  /** A saved line-up has changed. */
  BATTLE_FIGHT_SAVE_ARRAY: event('BATTLE_FIGHT_SAVE_ARRAY'),
  /** A tester has requested a fight. The text has the generals by place, attackers first. */
  BATTLE_FIGHT_REPORT_REQ: event<string>('BATTLE_FIGHT_REPORT_REQ'),
  /** The server has sent the enemies of a group in the tables. */
  FIGHT_LOAD_NPC_ARRAY: event<Opponent>('FIGHT_LOAD_NPC_ARRAY'),
  /** The server has sent the line-up of another player or of a mode. */
  FIGHT_LOAD_ARRAY: event<Opponent>('FIGHT_LOAD_ARRAY'),
  /** The battle has closed, and the player is back in the view that he came from. */
  BATTLE_FIGHT_CLOSE_FIGHT: event('BATTLE_FIGHT_END_FIGHT'),
  /** The server has allowed the player to skip the fight. */
  BATTLE_SKIP_FIGHT_RES: event('BATTLE_SKIP_FIGHT_RES'),
  /** A place of the edited line-up has changed, or a line-up is being saved. The value is the general, if known. */
  BATTLE_FIGHT_SELECT: event<number | string | undefined>('BATTLE_FIGHT_SELECT'),
  /** A unit has left the field. The value is the number of the player's units that are still alive. */
  DIE_FINISH: event<number>('DIE_FINISH'),
} as const;

/** An enemy as the player sees it before the fight. */
export interface EnemyUnit {
  /** Type of the general or NPC. */
  tid: number;
  lv: number;
  /** Stars. */
  sr?: number;
  /** Country and name, if they differ from those of the type. */
  c?: number;
  n?: string;
}

/** A line-up to fight against: its units by place (`na`), its combat power (`sc`), and its owner's name. */
export interface Opponent {
  na: Record<number, EnemyUnit>;
  sc: number;
  n?: string;
}
