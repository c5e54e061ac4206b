import type { ModuleManifest } from './core/module';
import player from './player/module';

/** Every module of the game. */
export const modules: ModuleManifest[] = [player];
