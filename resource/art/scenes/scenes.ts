import { type Context, canvas, random, seedOf } from '../brush';
import { LANDS } from '../landscape';
import type { Painter } from '../painters';
import { arena, floor, isRoom, room, sky, tower } from './halls';
import { board, lanes, map, water } from './lands';
import type { Season } from './sky';

/**
 * Content of a scene's name: its type, season and text, as in "scene_arena_autumn_王_jpg". A hash of the name selects a
 * missing season.
 */
interface SceneWords {
  season: Season;
  seed: number;
  /** Letters on flags and cloths. */
  words: string[];
  /** All words after the type. */
  rest: string[];
}

const KINDS: Record<string, (words: SceneWords) => Painter> = {
  map: ({ season, seed }) => map(season, seed),
  tower: ({ season, seed }) => tower(season, seed),
  sky: ({ season, seed }) => sky(season, seed),
  floor: ({ season }) => floor(season),
  board: ({ season, seed }) => board(season, seed),
  arena: ({ season, seed, words }) => arena(season, seed, CLOTHS[seed % CLOTHS.length], words[0]),
  lanes: ({ season, seed, words }) => lanes(season, seed, undefined, words.length ? words : undefined),
  water: ({ season, seed }) => water(season, seed),
  room: ({ season, rest }) => room(rest.find(isRoom) ?? 'court', season),
};

const CLOTHS = ['#a8301f', '#5a3f9c', '#b8862c', '#2f6a4a', '#2f5f9c'];

/** Returns the painter of the scene that a picture's name describes. */
export function sceneNamed(name: string, width?: number, height?: number): Painter {
  const [kind = '', ...words] = name.replace(/^scene_|_(png|jpg)$/g, '').split('_');
  const seed = Math.abs(seedOf(name)) % 997;
  const seasons = Object.keys(LANDS) as Season[];
  const season = seasons.find(each => words.includes(each)) ?? seasons[Math.floor(random(seed)() * seasons.length)]!;
  const letters = words.filter(word => /^\p{Script=Han}+$/u.test(word));
  const painter = (KINDS[kind] ?? KINDS['map']!)({ season, seed, words: letters, rest: words });
  return width && height ? within(painter, width, height) : painter;
}

/** Returns the middle of a scene, scaled to the place that a skin gives it. */
function within(painter: Painter, width: number, height: number): Painter {
  const [w, h] = painter.size;
  if (width >= w || height >= h) return painter;
  const scale = Math.max(width / 720, height / h);
  return {
    size: [width, height],
    draw(c: Context) {
      c.drawImage(
        canvas(w, h, painter.draw),
        (width - w * scale) / 2,
        (height - h * scale) * 0.46,
        w * scale,
        h * scale,
      );
    },
  };
}
