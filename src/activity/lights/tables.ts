import { texts } from '../../../resource/config/_rows';

export const i18n_local = texts(`
1717 奖励预览
1718 以下奖励均有机会获得
`);
