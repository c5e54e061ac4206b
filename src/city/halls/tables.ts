import { texts } from '../../../resource/config/_rows';

/** The three halls: the treasury, expeditions, and modes with set times. */
export const implementedSystems = [13, 24, 28];

export const i18n_local = texts(`
2405 前往
2406 未开启
5300 限时大厅
5301 限时大厅
5302 排名奖励
`);
