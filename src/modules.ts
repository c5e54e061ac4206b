import type { ModuleManifest } from './core/module';

/** Every module of the game. */
export const modules: ModuleManifest[] = [];
