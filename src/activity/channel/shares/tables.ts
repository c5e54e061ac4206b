import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('channel', {
  id: 10_043,
  level: 1,
  place: 1,
  name: '分享有礼',
  icon: 'hd_icon_gift_png',
  scene: 'lanterns_street_gift_貂蝉',
  describe:
    '每日前三次分享，均可领取一份奖励，两次分享之间需稍作等待。\n累计分享达到次数，可领取累计奖励。\n从群聊中进入游戏，可额外领取一份奖励。',
});

export const i18n_local = texts(`
8900 与好友分享游戏，每日三份好礼
8901 今日还可分享<font color="#3F8000">{0}</font>次
8902 <font color="#AD1800">{0}</font>秒后可再次分享
8903 邀请好友
8904 分享奖励
8905 已领取
8906 领取
8907 换一批
8908 邀请
8909 领取
8910 分享
8911 累计分享<font color="#3F8000">{0}</font>次
8912 累计奖励
8913 现在可以分享
8914 还差{0}次
8915 刚刚分享过，请稍后再试
`);
