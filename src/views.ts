import type { ModuleManifest } from './core/module';

/** Every module's screens; twins say theirs in one file. */
export const screens: ModuleManifest[] = Object.values(
  import.meta.glob<ModuleManifest | ModuleManifest[]>('./*/**/views.ts', { eager: true, import: 'default' }),
).flat();
