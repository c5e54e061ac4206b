import { Component, type Display, Group, Image, skins } from '../../../src/engine';
import { captionedGrid, gallery, page } from './gallery';
import { MapSkin } from './placeSkins';

/** One scene of each kind. `resource/art/scenes/scenes.ts` explains how a name describes its scene. */
const SCENES = [
  'scene_map_spring_jpg',
  'scene_lanes_autumn_jpg',
  'scene_board_dusk_jpg',
  'scene_tower_dusk_jpg',
  'scene_sky_snow_jpg',
  'scene_floor_snow_png',
  'scene_arena_autumn_武_jpg',
  'scene_water_autumn_jpg',
  'scene_room_study_spring_jpg',
  'scene_room_treasury_dusk_jpg',
];

/** Side of small pictures, in pixels. */
const SMALL = 150;
const pictures = (names: string[], width: number, height = width): Display =>
  captionedGrid(
    Object.fromEntries(names.map(name => [name.replace(/_(png|jpg)$/, ''), fitted(name, width, height)])),
    width,
    height,
  );

/** Shows a picture as large as possible, with its proportions. */
function fitted(name: string, width: number, height: number): Display {
  const image = new Image(name);
  const place = Object.assign(new Group(), { width, height });
  image.once('complete', () => {
    const scale = Math.min(width / image.pictureWidth, height / image.pictureHeight);
    Object.assign(image, { scaleX: scale, scaleY: scale, horizontalCenter: 0, verticalCenter: 0 });
  });
  place.addChild(image);
  return place;
}

const named = (start: string): string[] => gallery.resources.filter(name => name.startsWith(start));

gallery.add('places', () =>
  page({
    场景: pictures(SCENES, 210, 374),
    摆设: pictures(named('prop_'), SMALL),
    格子: pictures(named('cell_'), 72),
  }),
);

gallery.add('map', () => {
  skins.add({ skins: { MapSkin: MapSkin() } });
  return Object.assign(new Component(), { skinName: 'MapSkin', percentWidth: 100, percentHeight: 100 });
});

gallery.add('events', () =>
  page({
    横幅: pictures(
      gallery.resources.filter(name => name.includes('banner')),
      330,
      118,
    ),
    图标: pictures(named('hd_icon_'), 78),
  }),
);
