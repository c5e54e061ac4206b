import { byId, texts } from './_rows';

/** The versions of an activity. */
interface Version {
  id: number;
  name: string;
  icon: string;
  describe: string;
  ver?: number;
  /** Whether it depends on payment. */
  paid?: boolean;
  level?: number;
  day?: number;
  special?: number;
}

const RULES =
  '活动期间累计充值达到指定额度，即可领取对应奖励。\n每档奖励只能领取一次，活动结束后未领取的奖励不再补发。';

const VERSIONS: Version[] = [
  { id: 10_040, name: '累充返利', icon: 'hd_icon_chongzhi_png', describe: RULES, special: 1 },
  { id: 10_075, name: '充值豪礼', icon: 'hd_icon_libao_png', describe: RULES },
  { id: 10_096, name: '军需返还', icon: 'hd_icon_baoxiang_png', describe: '粮草先行，充值即返军需！' },
  { id: 10_128, name: '盟主厚赠', icon: 'hd_icon_shouchong_png', describe: '天下英雄，皆受盟主厚赠！' },
];

export const activity_base = Object.fromEntries(
  VERSIONS.map(({ ver = 1, paid = true, level = 1, day = 1, special = 0, ...row }, index) => [
    index + 1,
    {
      ...row,
      ver,
      switch: Number(paid),
      unlocklv: level,
      openday: day,
      special,
      banner: `hd_banner_${row.id}_png`,
      otherparam: '',
    },
  ]),
);

/** Where activities are found in the city: 1 on top, 2 on the right, 3 below. */
export const activity_entrance = byId([
  {
    id: 102,
    position: 1,
    type: 1,
    activity: '10040;10075;10096;10128',
    sortid: 80,
    unlocklv: 1,
    openday: 1,
    icon: 'hd_icon_chongzhi_png',
    name: '充值返利',
    influence: '',
  },
]);

export const i18n_local = texts(`
3005 活动说明
9100 累计充值达到<font color="#AD1800">{0}</font>元
9101 <font color="#AD1800">{0}</font>/{1}
9102 <font color="#479000">{0}/{1}</font>
9103 累充越多，<font color="#FFE08A">返利越丰厚</font>！
9104 领取
9105 前往
9106 剩余时间：<font color="#FFE08A">{0}</font>
9109 累充<font color="#AD1800">{0}</font>元
`);
