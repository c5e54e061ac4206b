import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('contests', {
  id: 10_124,
  name: '瑞雪猎兽',
  icon: 'hd_icon_lion_猎_png',
  scene: 'lion_snow_hills',
  describe:
    '年关将近，瑞兽下山。全服主公可共同围猎，生命归零即告捕获。<br/>每次出战后需休整片刻；猎获之后，按伤害名次通过邮件发放奖励。<br/>每处瑞兽，每日首次出战可得战利品，名次奖励每日限得一次。<br/>在限定时间内未能猎获，瑞兽将逃回山中，过后再来。',
});

/** Names of the beasts, from the weakest to the strongest. */
export const NAMES = ['金鬃狮', '寒潭兽', '赤焰年兽'] as const;

const RESTING = '将士正在休整，请稍候';
export const tips_base = { 1797: { desc: '瑞兽已被猎获或已离开' }, 1798: { desc: RESTING } };

export const i18n_local = texts(`
22301 {0}后再来
22302 {0}后离开
22303 瑞兽下山，合力围猎
22304 活动剩余：{0}
22305 ${NAMES[0]}
22306 ${NAMES[1]}
22307 ${NAMES[2]}
22308 {0}
22309 守兽之将愈勇，猎得之赏愈厚
22310 还没有人伤到它
22311 伤害排行
22312 未上榜　{0}
22313 {0}后再来
22314 {0}后离开
22315 第{0}名
22316 名次奖励
22317 出战
22318 休整{0}秒
22319 第{0}名　{1}
22321 ${RESTING}
`);
