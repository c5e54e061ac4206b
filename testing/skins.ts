import '../src/engine/register';
import { skins } from '../src/engine';
import { SKIN_NAME } from '../src/engine/skin/names';
import type { SkinData, Theme } from '../src/engine/skin/types';

const sources = import.meta.glob<Record<string, unknown>>(['../resource/skins/*.ts*', '../src/**/skins.tsx'], {
  eager: true,
});

/** Registers all skins, as a build would, so that views have their parts. Each is created at its first use. */
export function registerSkins(): void {
  const theme: Theme = { classes: {}, skins: {} };
  for (const { classes, ...exports } of Object.values(sources)) {
    Object.assign(theme.classes, classes);
    for (const [name, make] of Object.entries(exports)) {
      if (!SKIN_NAME.test(name)) continue;
      let skin: SkinData | undefined;
      const get = () => (skin ??= (make as (props: object) => SkinData)({}));
      Object.defineProperty(theme.skins, name, { get, enumerable: true });
    }
  }
  skins.use(theme);
}
