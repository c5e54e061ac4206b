import { npc_group, shownGuards } from '../../../../resource/config/dragon';

/** As strong as players who have seen the game, so that all do him harm by their combat power; and who leads them. */
export const BOSS = shownGuards(80, 35);
export const BOSS_NAME = (npc_group as Record<number, { rolename: string }>)[BOSS]!.rolename;
