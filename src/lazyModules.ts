import activity from './activity/modules';
import type { ModuleManifest } from './core/module';
import modes from './modes/modules';
import { modules } from './modules';

/** Activities and modes. The city opens without them, so new players never wait for them. */
export const lazyModules: ModuleManifest[] = [...activity, ...modes];

/** Every module of the game. */
export const allModules: ModuleManifest[] = [...modules, ...lazyModules];
