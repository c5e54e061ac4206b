import { texts } from './_rows';

export { activity_entrance } from './_activity';

export const i18n_local = texts(`
3005 活动说明
`);
