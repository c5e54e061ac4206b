import { iconAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = iconAt(100, {
  id: 10_016,
  paid: true,
  name: '首充豪礼',
  icon: 'hd_icon_ingot_首_png',
  level: 5,
  describe: '累计充值达到指定金额，即可连续三日领取好礼。',
  // Range of levels for the card in the city, and its duration in seconds.
  otherparam: '8,40;1800',
});

export const i18n_local = texts(`
4300 连领{0}天，总价值<font color="#AD1800">{1}</font>元宝
4301 观战
4302 第一天
4303 第二天
4304 第三天
4305 看名将如何破敌
4306 首充礼
4307 百元礼
4308 已累计充值<font color="#AD1800">{0}</font>元
4309 已开启<font color="#479000">{0}</font>天好礼
4311 领取
`);
