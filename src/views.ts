import type { ModuleManifest } from './core/module';

type Manifests = ModuleManifest | ModuleManifest[];

/** The screens that the city and the first hour need; twins say theirs in one file. */
export const screens: ModuleManifest[] = Object.values(
  import.meta.glob<Manifests>(['./*/**/views.ts', '!./{activity,modes}/**'], { eager: true, import: 'default' }),
).flat();

/** Those of activities and modes, which follow while the player stands in the city: each file by itself. */
export const later = import.meta.glob<Manifests>('./{activity,modes}/**/views.ts', { import: 'default' });
