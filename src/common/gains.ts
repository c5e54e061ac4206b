import { App } from '../core/App';
import type { KV } from '../core/kv';

const GAINED = 47202;
const BEST_FIRST = true;

/** Shows in a popup what a reply has brought, if anything. */
export const showGained = ({ ob }: { ob?: KV[] }): unknown => ob && App.ViewMgr.open(GAINED, ob, BEST_FIRST);
