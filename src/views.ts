import type { Stages } from './core/boot/lazyLoader';
import type { ModuleManifest } from './core/module';

type Manifests = ModuleManifest | ModuleManifest[];

/** Screens that load first: the city, and the tutorial for new players. */
export const screens: ModuleManifest[] = Object.values(
  import.meta.glob<Manifests>('./{city,guide,idle/today}/views.ts', { eager: true, import: 'default' }),
).flat();

/**
 * Stages that load while a new player is already in the city: first all other screens, then activities and modes as
 * whole modules with their rules and tables. The screens of these modules come last, each file on its own.
 */
export const lazyStages: Stages = {
  hour: { 'the first hour': async () => (await import('./firstHour')).screens },
  more: { 'activities and modes': async () => (await import('./lazyModules')).lazyModules },
  later: import.meta.glob<Manifests>('./{activity,modes}/**/views.ts', { import: 'default' }),
};
