import type { Stages } from './core/boot/later';
import type { ModuleManifest } from './core/module';

type Manifests = ModuleManifest | ModuleManifest[];

/** The screens of the first picture: the city, and the tutorial that greets a newcomer. */
export const screens: ModuleManifest[] = Object.values(
  import.meta.glob<Manifests>('./{city,guide,idle/today}/views.ts', { eager: true, import: 'default' }),
).flat();

/** All others follow while the player stands in the city; those of activities and modes last, each file by itself. */
export const later: Stages = {
  hour: { 'the first hour': async () => (await import('./firstHour')).screens },
  later: import.meta.glob<Manifests>('./{activity,modes}/**/views.ts', { import: 'default' }),
};
