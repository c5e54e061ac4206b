import { page } from '../../start/page';

/** Whether the host says that the game was started from this place; what it says holds for the whole run. */
export const startedFrom = (scene: number): boolean => Number(page.scene) === scene;
