import { npc_group, shownGuards } from '../../../../resource/config/dragon';

/** Line-up of the boss. It is strong enough that the damage depends on the player's combat power. */
export const BOSS = shownGuards(80, 35);
export const BOSS_NAME = (npc_group as Record<number, { rolename: string }>)[BOSS]!.rolename;
