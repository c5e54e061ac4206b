import type { ModuleManifest } from './core/module';

/** The screens to which the city leads a player first; twins say theirs in one file. */
export const screens: ModuleManifest[] = Object.values(
  import.meta.glob<ModuleManifest | ModuleManifest[]>(
    ['./*/**/views.ts', '!./{city,guide,idle/today}/views.ts', '!./{activity,modes}/**'],
    { eager: true, import: 'default' },
  ),
).flat();
