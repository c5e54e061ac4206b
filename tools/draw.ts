import type { Canvas } from '@napi-rs/canvas';
import { BRUSH_FONT_FILE, canvas, LATIN_FONT_FILE, TEXT_FONT_FILE } from '../resource/art/brush';
import { cityPictures } from '../resource/art/city';
import { effect } from '../resource/art/effects';
import { ACTS, general } from '../resource/art/figures';
import { fontGlyphs } from '../resource/art/fonts';
import { frames } from '../resource/art/frames';
import { cellPictures } from '../resource/art/items';
import { lookOf } from '../resource/art/looks';
import { pack } from '../resource/art/pack';
import { type Painter, type Painters, slicesOf } from '../resource/art/painters';
import { standIn } from '../resource/art/standins';
import { startBackground, startBox, startPictures } from '../resource/art/start';
import { skin_base } from '../resource/config/skin';
import { music } from '../resource/sounds/music';
import type { ClipFile } from '../src/engine/clip';
import type { Manifest } from '../src/engine/resources';
import type { Wanted, Write } from './art';

interface Rules {
  sheetOf(name: string): string;
  alone: number;
  write: Write;
}

const PAINTERS: Painters = { ...frames, ...cellPictures, ...cityPictures };

const empty = (): Required<Manifest> => ({ files: {}, groups: {}, atlas: {}, slices: {} });

export async function drawAll(wanted: Wanted[], rules: Rules): Promise<{ start: Manifest; main: Manifest }> {
  const start = await drawStart(rules);
  const main = empty();
  const pictures = wanted.filter(
    ({ name }) => /_(png|jpg)$/.test(name) && !(name in startPictures) && !(name in startBox),
  );
  await drawPictures(main, withPainters(pictures), rules);
  const names = new Set(wanted.map(({ name }) => name));
  await drawFigures(main, rules.write);
  await drawEffects(main, names, rules.write);
  await drawFonts(main, names, rules.write);
  await writeSounds(main, rules.write);
  main.files['brush'] = ['font', 'font/brush.woff2'];
  await rules.write('font/brush.woff2', BRUSH_FONT_FILE);
  return { start, main };
}

/** Named pictures are there whether or not anybody asks for them yet. */
function withPainters(wanted: Wanted[]): Map<string, Painter> {
  const found = new Map(Object.entries(PAINTERS));
  for (const { name, width, height } of wanted) if (!found.has(name)) found.set(name, standIn(name, width, height));
  return found;
}

async function drawStart({ write }: Rules): Promise<Manifest> {
  const start = empty();
  start.files = {
    login_json: ['json', 'start/login.json'],
    start_bg_jpg: ['image', 'start/bg.jpg'],
    text: ['font', 'font/text.woff2'],
    latin: ['font', 'font/latin.woff2'],
  };
  await write('font/text.woff2', TEXT_FONT_FILE);
  await write('font/latin.woff2', LATIN_FONT_FILE);
  await write('start/bg.jpg', canvas(...startBackground.size, startBackground.draw));
  await packSheet(start, 'start', new Map(Object.entries(startPictures)), write);
  await packSheet(start, 'start_box', new Map(Object.entries(startBox)), write);
  start.groups['start'] = Object.keys(start.files);
  for (const name of ['dljm_mc_jdtjz', 'com_mc_dlu', 'com_loading']) await drawEffect(start, name, write);
  await write(
    'special/ageImg.png',
    canvas(90, 116, (c, w, h) => ageSign(c, w, h)),
  );
  return start;
}

function ageSign(c: ReturnType<Canvas['getContext']>, w: number, h: number): void {
  c.fillStyle = '#f4f0e4';
  c.roundRect(2, 2, w - 4, h - 4, 10);
  c.fill();
  c.fillStyle = '#3f8f4c';
  c.fillRect(2, h - 34, w - 4, 24);
  c.textAlign = 'center';
  c.font = '46px Text';
  c.fillText('12+', w / 2, 58);
  c.font = '18px Text';
  c.fillStyle = '#fff';
  c.fillText('适龄提示', w / 2, h - 15);
}

async function packSheet(
  manifest: Required<Manifest>,
  sheet: string,
  painters: Map<string, Painter>,
  write: Write,
): Promise<void> {
  const drawn = new Map<string, Canvas>();
  for (const [name, painter] of painters) {
    const [w, h] = painter.size;
    drawn.set(name, canvas(w, h, painter.draw));
    const slices = slicesOf(painter, w, h);
    if (slices) manifest.slices[name] = slices;
  }
  await writeSheets(manifest, sheet, drawn, write);
}

async function writeSheets(
  manifest: Required<Manifest>,
  sheet: string,
  drawn: Map<string, Canvas>,
  write: Write,
): Promise<void> {
  for (const [index, { sheet: picture, frames }] of pack(drawn).entries()) {
    const file = index ? `${sheet}_${index}` : sheet;
    manifest.files[`${file}_sheet`] = ['sheet', `sheets/${file}.json`];
    for (const name in frames) manifest.atlas[name] = `${file}_sheet`;
    await write(`sheets/${file}.png`, picture);
    await write(`sheets/${file}.json`, { image: `${file}.png`, frames });
  }
}

async function drawPictures(
  manifest: Required<Manifest>,
  painters: Map<string, Painter>,
  { sheetOf, alone, write }: Rules,
): Promise<void> {
  const sheets = new Map<string, Map<string, Painter>>();
  for (const [name, painter] of painters) {
    const [w, h] = painter.size;
    if (w * h > alone) {
      const url = `pictures/${name.replace(/_(png|jpg)$/, '.$1')}`;
      manifest.files[name] = ['image', url];
      const slices = slicesOf(painter, w, h);
      if (slices) manifest.slices[name] = slices;
      await write(url, canvas(w, h, painter.draw));
      continue;
    }
    const sheet = sheetOf(name);
    if (!sheets.has(sheet)) sheets.set(sheet, new Map());
    sheets.get(sheet)!.set(name, painter);
  }
  for (const [sheet, group] of sheets) await packSheet(manifest, sheet, group, write);
}

// ---- figures -------------------------------------------------------------------------------------------------------

/** Feet on the origin; wide enough for a swung weapon. */
const FIGURE = { left: 105, top: 165, width: 230, height: 190 };
const FPS = 12;

/** Which actions share a sheet. */
const FIGURE_SHEETS: Record<string, string[]> = {
  stand: ['stand'],
  move: ['move'],
  attack: ['attack', 'attacked', 'skill', 'die'],
};

async function drawFigures(manifest: Required<Manifest>, write: Write): Promise<void> {
  for (const { id, picture, name } of Object.values(skin_base)) {
    const look = lookOf(name);
    for (const direction of ['u', 'd']) {
      for (const [sheet, actions] of Object.entries(FIGURE_SHEETS)) {
        const drawn: Canvas[] = [];
        const labels: Record<string, [number, number]> = {};
        const events: Record<number, string> = {};
        for (const action of ACTS.filter(act => actions.includes(act.name))) {
          labels[`${action.name}_${direction}`] = [drawn.length, drawn.length + action.poses.length - 1];
          if (action.event) events[drawn.length + action.event[0]] = action.event[1];
          for (const pose of action.poses) {
            drawn.push(
              canvas(FIGURE.width, FIGURE.height, c => {
                c.translate(FIGURE.left, FIGURE.top);
                general(c, look, pose, direction === 'u');
              }),
            );
          }
        }
        await writeClip(
          manifest,
          `${id}_${picture}_${sheet}_${direction}`,
          drawn,
          { fps: FPS, labels, events, x: -FIGURE.left, y: -FIGURE.top },
          write,
        );
      }
    }
  }
}

interface ClipRules {
  fps: number;
  x: number;
  y: number;
  labels?: Record<string, [number, number]>;
  events?: Record<number, string>;
}

async function writeClip(
  manifest: Required<Manifest>,
  name: string,
  drawn: Canvas[],
  rules: ClipRules,
  write: Write,
): Promise<void> {
  const trimmed = drawn.map(trim);
  const [packed] = pack(new Map(trimmed.map(({ picture }, index) => [String(index), picture])));
  const file: ClipFile = {
    clips: {
      ani: {
        fps: rules.fps,
        frames: trimmed.map(({ x, y }, index) => [String(index), rules.x + x, rules.y + y]),
        labels: rules.labels ?? {},
        events: rules.events ?? {},
      },
    },
    res: packed!.frames as ClipFile['res'],
  };
  manifest.files[`${name}_json`] = ['json', `clips/${name}.json`];
  manifest.files[`${name}_png`] = ['image', `clips/${name}.png`];
  await write(`clips/${name}.json`, file);
  await write(`clips/${name}.png`, packed!.sheet);
}

/** Cuts away what is transparent all around. */
function trim(picture: Canvas): { picture: Canvas; x: number; y: number } {
  const { width, height } = picture;
  const { data } = picture.getContext('2d').getImageData(0, 0, width, height);
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (!data[(y * width + x) * 4 + 3]) continue;
      if (x < left) left = x;
      if (x > right) right = x;
      if (y < top) top = y;
      bottom = y;
    }
  }
  if (right < left) return { picture: canvas(1, 1), x: 0, y: 0 };
  return {
    picture: canvas(right - left + 1, bottom - top + 1, c => c.drawImage(picture, -left, -top)),
    x: left,
    y: top,
  };
}

// ---- effects, fonts, sounds ------------------------------------------------------------------------------------------

async function drawEffects(manifest: Required<Manifest>, names: Set<string>, write: Write): Promise<void> {
  for (const name of names) {
    const clip = /^(.*)_clip$/.exec(name)?.[1];
    if (clip && !manifest.files[`${clip}_json`]) await drawEffect(manifest, clip, write);
  }
}

async function drawEffect(manifest: Required<Manifest>, name: string, write: Write): Promise<void> {
  const { frames, fps } = effect(name);
  const [first] = frames;
  await writeClip(manifest, name, frames, { fps, x: -first!.width / 2, y: -first!.height / 2 }, write);
}

async function drawFonts(manifest: Required<Manifest>, names: Set<string>, write: Write): Promise<void> {
  for (const name of names) {
    if (!name.endsWith('_fnt')) continue;
    const [packed] = pack(fontGlyphs(name));
    manifest.files[name] = ['sheet', `font/${name}.json`];
    await write(`font/${name}.png`, packed!.sheet);
    await write(`font/${name}.json`, { image: `${name}.png`, frames: packed!.frames });
  }
}

async function writeSounds(manifest: Required<Manifest>, write: Write): Promise<void> {
  for (const [file, bytes] of Object.entries(music())) {
    manifest.files[file.replace('.', '_')] = ['sound', `sounds/${file}`];
    await write(`sounds/${file}`, bytes);
  }
}
