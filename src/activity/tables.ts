import { texts } from '../../resource/config/_rows';

export { activity_entrance } from '../../resource/config/_activity';

export const i18n_local = texts(`
3005 活动说明
3008 活动已结束
3009 已结束，保留{0}
`);
