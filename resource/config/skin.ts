import { byId } from './_rows';
import { heroes } from './heroes';
import { ware_base } from './treasure';

/** Who follows a general into the field, by country. */
export const SOLDIERS = ['魏兵', '蜀兵', '吴兵', '群雄兵'].map((name, index) => ({ id: 9001 + index, name }));

/** The Yellow Turbans, by what they fight with. */
export const REBELS = ['黄巾力士', '黄巾弓手', '黄巾术士'].map((name, index) => ({ id: 9011 + index, name }));

/** The figures that battles and showcases draw: their sheets are called id_picture_action_direction. */
export const skin_base = byId([
  ...heroes.map(({ skin, name }) => ({ id: skin, picture: 'wj', name })),
  ...[...SOLDIERS, ...REBELS].map(({ id, name }) => ({ id, picture: 'wj', name })),
  ...Object.values(ware_base).map(({ model, name }) => ({ id: model, picture: 'gq', name })),
]);

/** What the sheets of a figure begin with. */
export const modelOf = (skin: number): string => `${skin}_${skin_base[skin]!.picture}`;
