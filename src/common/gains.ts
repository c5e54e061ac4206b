import { App } from '../core/App';
import type { KV } from '../core/kv';

/** The popup with gained items. */
export const GAINS_WINDOW = 47202;
const BEST_FIRST = true;

/** Shows the gained items of a reply in a popup, if there are any. */
export const showGained = ({ ob }: { ob?: KV[] }): unknown => ob && App.ViewMgr.open(GAINS_WINDOW, ob, BEST_FIRST);
