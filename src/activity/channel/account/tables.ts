import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('channel', {
  id: 10_033,
  level: 1,
  name: '关注有礼',
  icon: 'hd_icon_letter_png',
  describe: '关注官方账号后，即可领取奖励。',
});

export const i18n_local = texts(`
1282 暂时无法获取官方账号，请稍后再试
6101 关注官方账号，领取专属好礼
6102 未关注
6103 领取
6104 已领取
6108 关注成功后，奖励即可领取
6109 复制官方账号
`);
