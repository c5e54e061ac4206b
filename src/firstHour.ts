import type { ModuleManifest } from './core/module';
import { Component } from './engine';

/** Empty placeholder for the mark of doubled drops, until the activities that provide it have loaded. */
const noMark: ModuleManifest = { classes: { DoubleDropEffectComponent: Component } };

/** Screens that load first once a new player is in the city. A file may have one manifest, or a list of several. */
export const screens: ModuleManifest[] = [
  noMark,
  ...Object.values(
    import.meta.glob<ModuleManifest | ModuleManifest[]>(
      ['./*/**/views.ts', '!./{city,guide,idle/today}/views.ts', '!./{activity,modes}/**'],
      { eager: true, import: 'default' },
    ),
  ).flat(),
];
