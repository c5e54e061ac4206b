import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('channel', {
  id: 10_042,
  level: 7,
  name: '认证有礼',
  icon: 'hd_icon_seal_png',
  describe: '完成实名认证或绑定手机后，即可领取对应奖励。',
  otherparam: '1:200;30101:5;2:50000|1:300;30202:5',
});

export const i18n_local = texts(`
8800 认证有礼
8803 实名认证
8804 绑定手机
`);
