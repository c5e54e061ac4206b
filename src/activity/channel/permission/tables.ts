import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('channel', {
  id: 10_041,
  level: 1,
  name: '授权有礼',
  icon: 'hd_icon_key_png',
  describe: '授权后即可领取奖励。',
  otherparam: '1:200;30101:5;2:50000',
});

export const i18n_local = texts(`
8700 授权游戏使用您的昵称与头像，即可领取以下奖励
8702 领取
8703 已领取
`);
