import { byId } from './_rows';
import { heroes } from './heroes';
import { ware_base } from './treasure';

/** Soldiers who follow a general into battle, by country. */
export const SOLDIERS = ['魏兵', '蜀兵', '吴兵', '群雄兵'].map((name, index) => ({ id: 9001 + index, name }));

/** The Yellow Turbans, by weapon. */
export const REBELS = ['黄巾力士', '黄巾弓手', '黄巾术士'].map((name, index) => ({ id: 9011 + index, name }));

/** Figures in battles and previews. Their sheets are named id_picture_action_direction. */
export const skin_base = byId([
  ...heroes.map(({ skin, name }) => ({ id: skin, picture: 'wj', name })),
  ...[...SOLDIERS, ...REBELS].map(({ id, name }) => ({ id, picture: 'wj', name })),
  ...Object.values(ware_base).map(({ model, name }) => ({ id: model, picture: 'gq', name })),
]);

/** Returns the first part of the names of a figure's sheets. */
export const modelOf = (skin: number): string => `${skin}_${skin_base[skin]!.picture}`;
