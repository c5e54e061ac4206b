import type { Stages } from './core/boot/lazyLoader';
import type { ModuleManifest } from './core/module';

type Manifests = ModuleManifest | ModuleManifest[];

/** The screens of the first picture: the city, and the tutorial that greets a newcomer. */
export const screens: ModuleManifest[] = Object.values(
  import.meta.glob<Manifests>('./{city,guide,idle/today}/views.ts', { eager: true, import: 'default' }),
).flat();

/**
 * What follows while a newcomer stands in the city: all other screens, and with activities and modes also their rules and
 * tables, as whole modules. Their screens come last, each file by itself.
 */
export const lazyStages: Stages = {
  hour: { 'the first hour': async () => (await import('./firstHour')).screens },
  more: { 'activities and modes': async () => (await import('./lazyModules')).lazyModules },
  later: import.meta.glob<Manifests>('./{activity,modes}/**/views.ts', { import: 'default' }),
};
