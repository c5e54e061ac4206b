import { page } from '../../start/page';

/**
 * Whether the player started the game from a certain place in the host app, such as the favourites. `scene` is the
 * host's number of this place. The result stays the same until the page reloads.
 */
export const startedFrom = (scene: number): boolean => Number(page.scene) === scene;
