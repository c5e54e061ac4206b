import { npc_group, shownGuards } from '../../../../resource/config/dragon';

/** Who can just be beaten when festivals open to a player, and who leads them. */
export const BOSS = shownGuards(24, 35);
export const BOSS_NAME = (npc_group as Record<number, { rolename: string }>)[BOSS]!.rolename;
