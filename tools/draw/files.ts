import { readFile } from 'node:fs/promises';
import { BRUSH_FONT_FILE, canvas, LATIN_FONT_FILE, TEXT_FONT_FILE } from '../../resource/art/brush';
import { ageSign } from '../../resource/art/start';
import { sound } from '../../resource/sounds/sounds';
import type { Drawn, JobOf } from './job';

const FONTS: Record<string, string> = { text: TEXT_FONT_FILE, latin: LATIN_FONT_FILE, brush: BRUSH_FONT_FILE };

/** Fonts, sounds, and what the start script knows by its address. */
export async function draw({ name }: JobOf<'files'>, drawn: Drawn): Promise<void> {
  if (name === 'login') {
    // The build of the tables writes the texts themselves.
    drawn.files['login_json'] = ['json', 'start/login.json'];
    await drawn.write('special/ageImg.png', canvas(...ageSign.size, ageSign.draw));
    return;
  }
  const font = FONTS[name];
  if (font) {
    drawn.files[name] = ['font', `font/${name}.woff2`];
    await drawn.write(`font/${name}.woff2`, await readFile(font));
    return;
  }
  drawn.files[name.replace('.', '_')] = ['sound', `sounds/${name}`];
  await drawn.write(`sounds/${name}`, sound(name));
}
