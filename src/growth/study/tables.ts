import { hallEntrance } from '../../../resource/config/_halls';
import { paidRewardsOf } from '../../../resource/config/_plans';
import { byId, each, IN_BAG, opensView, texts } from '../../../resource/config/_rows';
import { sourcesOf } from '../../../resource/config/_sources';
import { book_base } from '../books/tables';

/** System 46 is book research. */
export const implementedSystems = [46];

const material = { ...IN_BAG, ...opensView(4800), ...sourcesOf() };

export const item_base = byId([
  {
    id: 30_230,
    name: '空白竹简',
    icon: 'item_slips_简_png',
    quality: 4,
    desc: '研读兵法时用以抄录心得。',
    ...material,
  },
  { id: 30_231, name: '青竹片', icon: 'item_canes_png', quality: 3, desc: '可合成空白竹简。', ...material },
  {
    id: 30_232,
    name: '兵家孤本',
    icon: 'item_volume_孤本_red_png',
    quality: 5,
    desc: '研读后必得一本珍稀战书。',
    ...material,
  },
]);

/** `booktype` of books that can only be fed to others. */
const FODDER_TYPE = 3;
/** Returns possible rewards of these qualities: books to wear, or books to feed to others. */
const rewardsOf = (qualities: number[], isFodder: boolean): string[] =>
  Object.values(book_base)
    .filter(({ booktype, quality }) => (booktype === FODDER_TYPE) === isFodder && qualities.includes(quality))
    .map(({ id }) => `${id}:${isFodder ? 2 : 1}`);

/** Only the mock server uses `gains`. */
export const book_research = byId([
  {
    id: 1,
    title: '初读竹简',
    item: '30230:1',
    time: 3600,
    quicken: 0.01,
    icon: 'item_slips_简_png',
    name: 'bs_img_yjd1_png',
    tips: '11545001|11545002',
    gains: rewardsOf([2, 3], true).join('|'),
  },
  {
    id: 2,
    title: '精研兵法',
    item: '30230:4',
    time: 14_400,
    quicken: 0.01,
    icon: 'item_volume_兵法_png',
    name: 'bs_img_yjd2_png',
    tips: '11545003|11545004',
    gains: [...rewardsOf([4], true), ...rewardsOf([3, 4], false)].join('|'),
  },
  {
    id: 3,
    title: '参详孤本',
    item: '30232:1',
    time: 28_800,
    quicken: 0.015,
    icon: 'item_volume_孤本_red_png',
    name: 'bs_img_yjd3_png',
    tips: '11545005|11545006',
    gains: rewardsOf([5, 6], false).join('|'),
  },
]);

export const book_compose = byId([{ id: 1, title: '初读竹简', item: '30230:1', expend: '30231:10;2:5000', level: 46 }]);

const STEPS = 20;

export const book_plan = each(1, STEPS, step => ({
  exp: step * 100,
  reward: step % 5 ? `30231:${10 + step}` : `30232:${step / 5}`,
  added: step % 5 ? `30230:${2 + Math.floor(step / 2)};1:${20 + step * 2}` : `55${step > 10 ? '003' : '012'}:1;1:150`,
}));

export const book_ver = {
  1: {
    pid: 'r792',
    preview: '500;1000;1500;2000',
    reward: paidRewardsOf(book_plan),
    show: '55003:1;55012:1;1:100',
  },
};

export const secretary_base = {
  3: {
    subtype: 3,
    first: 1,
    openid: 46,
    linked: 4800,
    title: '兵法研读',
    desc: '研读已经完成',
    icon: 'item_warbook_png',
  },
  4: {
    subtype: 4,
    first: 1,
    openid: 46,
    linked: 4800,
    title: '兵法研读',
    desc: '有空位可以研读',
    icon: 'item_book_png',
  },
};

/** Entrance in the hall of treasures. */
const entrance = hallEntrance({
  system: 46,
  scene: 'spring_palace_book_鲁肃',
  line: '熟读兵书，运筹帷幄',
  rules: '研读兵法，按时领取战书。',
  reward: '55001;55011;55901',
});
export const open_treasure = entrance.row;

export const i18n_local = texts(`${entrance.words}
11528 一键领取
11529 兵法研读
11530 在书案上研读兵法，可获得战书与材料。\\n研读需要一定时间，也可花费元宝立即完成。\\n研读越多，钻研计划的奖励越丰厚。
11531 特权可增加{0}张书案
11532 <u>前往激活特权</u>
11533 特权剩余<font color="#3F8000">{0}</font>天
11534 研读开始
11535 选择兵法
11536 特权书案
11538 研读
11539 研读兵法
11540 可能获得
11541 所需时间
11542 {0}
11543 <font color="#3F8000">{0}/{1}</font>
11544 <font color="#AD1800">{0}/{1}</font>
11557 是否花费{0}元宝立即完成研读？
11571 激活特权后可使用这张书案
11900 研读兵法，积累心得
11901 激活后可领取全部钻研奖励
11902 一键领取
11903 下一份大奖
11904 钻研计划
11905 激活
11906 当前心得 <font color="#3F8000">{0}</font>
11907 心得{0}
11908 追加
11909 领取
11910 未达成
11911 激活钻研计划
11912 超值<font color="#AD1800">{0}</font>倍
11913 点击任意位置关闭
11914 钻研计划
11915 每完成一次研读都会增加心得。\\n心得达到要求后可领取奖励；激活计划后，每一档都可再领一份。
11916 激活钻研计划后可领取追加奖励，是否前往激活？
11917 激活后立得
11918 消耗材料
11919 合成竹简
11920 <font color="#3F8000">{1}</font>/{0}
11921 <font color="#AD1800">{1}</font>/{0}
11922 <u>合成</u>
11923 请选择合成数量
5818 激活后可领取
5822 {0}元激活
3790 剩余时间：{0}
11545001 战书材料
11545002 适合初学的兵法
11545003 战书材料；低阶战书
11545004 有机会获得战书
11545005 珍稀战书
11545006 必得一本珍稀战书
11545012 加速
11545013 免费
`);
