import { page } from '../../start/page';

/** Whether the game was started from this place of the host. The value stays the same until the page reloads. */
export const startedFrom = (scene: number): boolean => Number(page.scene) === scene;
