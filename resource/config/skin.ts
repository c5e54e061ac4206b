import { heroes } from './heroes';

/** The figures that battles and showcases draw: their sheets are called id_picture_action_direction. */
export const skin_base = Object.fromEntries(heroes.map(({ skin, name }) => [skin, { id: skin, picture: 'wj', name }]));
