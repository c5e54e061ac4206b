import '../src/engine/register';
import { skins } from '../src/engine';
import { SKIN_NAME } from '../src/engine/skin/names';
import type { SkinData } from '../src/engine/skin/types';

const sources = import.meta.glob<Record<string, unknown>>(['../resource/skins/*.ts*', '../src/**/skins.tsx'], {
  eager: true,
});

/** Dresses the game's classes as a build would: views then have their parts, and can be tapped. */
export function wearSkins(): void {
  for (const { classes = {}, ...exports } of Object.values(sources)) {
    const made = Object.entries(exports).filter(([name]) => SKIN_NAME.test(name));
    skins.add({
      classes: classes as Record<string, string>,
      skins: Object.fromEntries(made.map(([name, make]) => [name, (make as (props: object) => SkinData)({})])),
    });
  }
}
