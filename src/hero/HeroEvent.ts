import { event } from '../core/EventMgr';
import type { KV } from '../core/kv';
import type { LineUp, Rebirth, SharedHero } from './Hero';

/** Events about the player's generals. Listeners to events without data read the model again. */
export const HeroEvent = {
  // Growth. Some events carry the general's id.
  UPGRADE_FIN: event('HERO_UPGRADE'),
  /** The server has refused to raise a level. */
  UPGRADE_REFUSED: event('HERO_UPGRADE_REFUSED'),
  UPRANK_FIN: event<number>('UPRANK_FIN'),
  UPSTAR_FIN: event<number>('HERO_UPSTAR'),
  HERO_AWAKE: event<number>('HERO_AWAKE'),
  COMPOSE_FIN: event('HERO_HERO_COMPOSE'),
  DECOMPOSE_FIN: event('HERO_HERO_DECOMPOSE'),
  /** A general has become one of another type. */
  HERO_REINCARNATION: event('HERO_REINCARNATION'),
  /** A rebirth resets a general and refunds what was spent on him. First comes a preview, then the result. */
  HERO_REBRITH_SHOW: event<Rebirth>('HERO_REBRITH_SHOW'),
  HERO_REBRITH_GET: event<Rebirth>('HERO_REBRITH_GET'),
  /** Not in use. */
  HERO_MAX_STAR: event('HERO_MAX_STAR'),
  HERO_LOCK: event('HERO_EQUIP_LOCK'),
  HERO_EXPAND: event('HERO_HERO_EXPAND'),

  // Gear.
  EQUIP_UPDATE: event('HERO_EQUIP_UPDATE'),
  /** Generals or their gear may have changed, so the unused gear has to be counted again. */
  EQUIP_COUNT_UPDATE: event('HERO_EQUIP_COUNT_UPDATE'),
  EQUIP_MERGE_FIN: event('HERO_EQUIP_MERGE'),
  EQUIP_ALL_MERGE_FIN: event('HERO_EQUIP_ALL_MERGE'),
  HERO_TOOL_PUTON: event('HERO_TOOL_PUTON'),
  HERO_TOOL_PUTOFF: event('HERO_TOOL_PUTOFF'),
  ARTIFACT_PUT_FIN: event('HERO_ARTIFACT_PUT_FIN'),
  ARTIFACT_PUT_OFF_FIN: event('HERO_ARTIFACT_PUT_OFF_FIN'),
  /** The player has chosen another filter in the window with artifacts. The data is its index. */
  ARTIFACT_BAG_UPDATE_TYPE: event<number>('ARTIFACT_BAG_UPDATE_TYPE'),
  SOUL_PUT_FIN: event('HERO_SOUL_PUT_FIN'),
  SOUL_PUT_OFF_FIN: event('HERO_SOUL_PUT_OFF_FIN'),
  SOUL_SELL: event('HERO_SOUL_SELL'),
  SOUL_SYNTHESIS: event('SOUL_SYNTHESIS'),
  HERO_BOOK_PUTON: event('HERO_BOOK_PUTON'),
  HERO_BOOK_PUTOFF: event('HERO_BOOK_PUTOFF'),
  HERO_SYMBOL_PUTON: event('HERO_SYMBOL_PUTON'),
  HERO_SYMBOL_PUTOFF: event('HERO_SYMBOL_PUTOFF'),
  HERO_FATE_PUTON: event('HERO_FATE_PUTON'),
  HERO_FATE_PUTOFF: event('HERO_FATE_PUTOFF'),
  /** Not in use. */
  FATE_LOAD_DATA: event('FATE_LOAD_DATA'),
  /** A draw from a fate pool has given this fate. */
  FATE_ASTROLOGY: event<number>('FATE_ASTROLOGY'),
  /** The player has activated a resonance of fates. */
  FATE_ACTIVE_HONK: event('FATE_ACTIVE_HONK'),
  FATE_UP_RANK: event('FATE_UP_RANK'),

  // Potential and practice.
  HERO_POTENTIAL_TRAIN: event('HERO_POTENTIAL_TRAIN'),
  HERO_POTENTIAL_TRAIN_SAVE: event('HERO_POTENTIAL_TRAIN_SAVE'),
  HERO_USE_POTENTIAL_PELLET: event('HERO_USE_POTENTIAL_PELLET'),
  /** A general has completed a step of practice. */
  HERO_POTENTIAL_PRACTICE: event('HERO_POTENTIAL_PRACTICE'),
  /** The player has paid for an attempt at a general's breakthrough to the next stage of practice. */
  HERO_POTENTIAL_ADVANCE: event('HERO_POTENTIAL_ADVANCE'),
  /** The server has pushed the progress of such breakthroughs. */
  UPDATE_HERO_ADVANCE: event('UPDATE_HERO_ADVANCE'),

  // Attributes and line-ups.
  /** The server has changed attributes: name of the model's member, and its value. */
  UPDATE_ATTRIBUTE: event<[member: string, value: any]>('HERO_UPDATE_ATTRIBUTE_PRE'),
  /** A general has gained these attributes. Debounced. */
  ATTRIBUTE_CHANGED: event<KV[]>('ATTRIBUTE_CHANGED'),
  /** A line-up has been saved: the reply, with the type of the line-up. */
  FIGHT_SAVE_ARRAY: event<{ body: { ty: number; ay: LineUp } }>('HERO_FIGHT_SAVE_ARRAY'),
  /** The server has sent the attributes that a general would have after his next star. */
  HERO_LOOK_NEXT_STAR_ATTR: event<{ body: any }>('HERO_LOOK_NEXT_STAR_ATTR'),

  // Messages between screens.
  ENTER_HERO_DETAILS: event('ENTER_HERO_DETAILS'),
  QUIT_HERO_DETAILS: event('QUIT_HERO_DETAILS'),
  LOOK_NPC_SHOW: event<SharedHero>('LOOK_NPC_SHOW'),
  HERO_AWAKE_CLOSE: event('HERO_AWAKE_CLOSE'),
  /** The player has opened a preview, given by the id of its view. */
  CLICK_STAR_PRE: event<number>('CLICK_STAR_PRE'),
  /** The player has chosen a general for a rebirth; 0 is none. */
  HERO_REBORN_SELECT: event<number>('HERO_REBORN_SELECT'),
  /** Opens the share menu at this position of the stage. */
  HERO_SHARE: event<{ x: number; y: number }>('HERO_SHARE'),
} as const;
