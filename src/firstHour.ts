import type { ModuleManifest } from './core/module';
import { Component } from './engine';

/** Screens have a place for the mark of doubled drops, which comes with the events: until then it stays empty. */
const noMark: ModuleManifest = { classes: { DoubleDropEffectComponent: Component } };

/** The screens to which the city leads a player first; twins say theirs in one file. */
export const screens: ModuleManifest[] = [
  noMark,
  ...Object.values(
    import.meta.glob<ModuleManifest | ModuleManifest[]>(
      ['./*/**/views.ts', '!./{city,guide,idle/today}/views.ts', '!./{activity,modes}/**'],
      { eager: true, import: 'default' },
    ),
  ).flat(),
];
