import activity from './activity/modules';
import type { ModuleManifest } from './core/module';
import modes from './modes/modules';
import { modules } from './modules';

/** Activities and modes: a newcomer's city stands without them, so however many there are, he waits for none. */
export const lazyModules: ModuleManifest[] = [...activity, ...modes];

/** Every module of the game. */
export const allModules: ModuleManifest[] = [...modules, ...lazyModules];
