import type { ModuleManifest } from './core/module';

/** Every module's screens. */
export const screens: ModuleManifest[] = Object.values(
  import.meta.glob<ModuleManifest>('./*/**/views.ts', { eager: true, import: 'default' }),
);
