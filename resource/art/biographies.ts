import type { Painters } from './painters';
import { sceneNamed } from './scenes/scenes';

/** Scene of each chapter of the biographies. */
const CHAPTERS = [
  'scene_map_spring_png',
  'scene_arena_dusk_吕_png',
  'scene_map_desert_png',
  'scene_water_spring_png',
  'scene_room_study_png',
  'scene_water_dusk_png',
  'scene_arena_snow_汉_png',
  'scene_map_autumn_png',
];

export const biographiesPictures: Painters = {
  ...Object.fromEntries(CHAPTERS.map((scene, index) => [`lz_img_zhang${index + 1}_jpg`, sceneNamed(scene, 280, 196)])),
  lz_img_zhuozi_jpg: sceneNamed('scene_room_study_png', 280, 216),
};
