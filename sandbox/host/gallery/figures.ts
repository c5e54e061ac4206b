import { GameData } from '../../../src/core/GameData';
import { type Armature, Clip, Group, Image, loadArmature, loadClip } from '../../../src/engine';
import { captionedGrid, gallery, page } from './gallery';

/** Returns a group that shows an object as soon as it has loaded. */
function whenLoaded(make: () => Promise<Clip | Armature | undefined>, y = 0): Group {
  // The size 0 centres the feet in the cell. Otherwise the middle of the picture would be centred.
  const place = Object.assign(new Group(), { width: 0, height: 0 });
  void make().then(thing => {
    if (thing) place.addChild(Object.assign(thing, { y }));
  });
  return place;
}

async function play(sheet: string, label?: string): Promise<Clip | undefined> {
  const data = await loadClip(sheet);
  return data && new Clip(data).play(label);
}

/** Dark background, because light effects are invisible on a bright one. */
const DARK = 0x3a2c22;

/** Side of small pictures, in pixels. */
const SMALL = 78;

/** Distance of the feet below the middle of the cell. */
const FEET_OFFSET = 85;

const ACTIONS: [sheet: string, action: string][] = [
  ['stand', 'stand'],
  ['move', 'move'],
  ['attack', 'attack'],
  ['attack', 'skill'],
  ['attack', 'attacked'],
  ['attack', 'die'],
];

gallery.add('figures', () => {
  const all = Object.values(GameData.config['skin_base']!);
  // `d` is the view from the front, `u` the view from behind.
  const acting = ACTIONS.flatMap(([sheet, action]) =>
    ['d', 'u'].map(
      direction => [`${action}_${direction}`, `${all[0]!['id']}_${all[0]!['picture']}_${sheet}_${direction}`] as const,
    ),
  );
  return page({
    动作: captionedGrid(
      Object.fromEntries(acting.map(([label, sheet]) => [label, whenLoaded(() => play(sheet, label), FEET_OFFSET)])),
      120,
      190,
    ),
    武将: captionedGrid(
      Object.fromEntries(
        all.map(({ id, picture, name }) => [name, whenLoaded(() => play(`${id}_${picture}_stand_d`), FEET_OFFSET)]),
      ),
      120,
      190,
    ),
  });
});

const CARD = { width: 126, height: 180 };

gallery.add('generals', () => {
  const all = Object.values(GameData.config['hero_base']!);
  const pictures = (column: 'icon' | 'img', size: { width: number; height: number }) =>
    captionedGrid(
      Object.fromEntries(all.map(row => [row['name'], Object.assign(new Image(row[column]), size)])),
      size.width,
      size.height,
    );
  return page({ 头像: pictures('icon', { width: SMALL, height: SMALL }), 画像: pictures('img', CARD) });
});

async function armature(name: string): Promise<Armature | undefined> {
  const made = await loadArmature(name);
  made?.play(undefined, 0);
  return made;
}

gallery.add('effects', () => {
  const named = (ending: string) =>
    gallery.resources
      .filter(name => name.endsWith(ending) && !/^\d/.test(name))
      .map(name => name.slice(0, -ending.length));
  const clips = named('_json').filter(name => !/_(ske|tex)$/.test(name));
  const show = (names: string[], make: (name: string) => Promise<Clip | Armature | undefined>) =>
    captionedGrid(Object.fromEntries(names.map(name => [name, whenLoaded(() => make(name))])), 150, 150);
  return page({ 动画: show(clips, play), 骨骼: show(named('_ske_json'), armature) }, DARK);
});

gallery.add('pictures', () => {
  const names = gallery.resources.filter(name => name.endsWith('_png') && !/^\d|_mc_/.test(name));
  const small = (name: string) => Object.assign(new Image(name), { width: SMALL, height: SMALL });
  return page({
    图片: captionedGrid(Object.fromEntries(names.map(name => [name.slice(0, -4), small(name)])), SMALL, SMALL),
  });
});
