import { hallEntrance } from '../../../resource/config/_halls';
import { byId, good, IN_BAG, opensView, settings, texts } from '../../../resource/config/_rows';
import { sourcesOf } from '../../../resource/config/_sources';
import { priceOf } from '../../../resource/config/_worth';
import { levelOf } from '../../../resource/config/unlock';

export const implementedSystems = [62];

/** Items that fields yield: rice, soybeans and sorghum. */
const [RICE, BEAN, SORGHUM] = [41, 42, 43];
const [GOLD, COINS, SOULS, TOKENS] = [1, 2, 5, 9];
/** Full price of an item, in tenths. */
const FULL_PRICE = 10;

export const farm_init = settings({
  /** Item that players receive for a grain, and the amount of grain that one such item costs. */
  riceExchange: `${TOKENS};50`,
  soybeanExchange: `${SOULS};100`,
  sorghumExchange: `${GOLD};60`,
  /** Amount of grain that fills a store, smallest load of a convoy, and step of the buttons that change the load. */
  capacity: 6000,
  least: 500,
  adjust: 500,
  /** The part of a load above `notice` brings an additional share of `bonus`. */
  notice: 3000,
  bonus: 0.2,
  /** Share of the reward that is kept back, except at the hours of `dutyFree`. */
  duty: 0.1,
  dutyFree: '12:00-14:00',
  /** Share of a load that a robber takes, and the maximum. */
  plunderProfit: 0.1,
  MaxBenefits: 500,
  /** Price of an escort in gold: for each 600 seconds on the road, and for each 1000 of the load. */
  peace: '600:5;1000:5',
  /** Items for a larger yield and for faster growth, with the share that each adds, and their limit for a crop. */
  fertilizer1: '30051:0.1',
  fertilizer2: '30052:0.1',
  fertilizerNum: 3,
  /** Share of a yield that is lost. */
  pests: 0.3,
  drought: 0.2,
  /** Number of free seed changes, then their price: an item, or gold. */
  free: 2,
  refreshProp: '30053:1',
  refresh: `${GOLD}:20`,
  /** Stewards: an unused number, the price in gold, and how many seconds they stay. */
  housekeeper1: '0:20',
  housekeeper2: '0:60:14400',
  housekeeper3: '0:150:43200',
});

/** Crops by grain and grade. Better seeds take longer to grow and yield more. */
const GRAINS: [name: string, item: number, exchange: number][] = [
  ['稻谷', RICE, TOKENS],
  ['大豆', BEAN, SOULS],
  ['高粱', SORGHUM, GOLD],
];
const GRADES: [name: string, minutes: number, amount: number][] = [
  ['', 60, 400],
  ['良种', 180, 1300],
  ['贡品', 480, 3800],
];

const prop = (id: number, name: string, picture: string, desc: string) => ({
  ...IN_BAG,
  id,
  name,
  desc,
  icon: `item_${picture}_png`,
  quality: 3 + (id % 2),
  ...opensView(5201),
  ...sourcesOf(),
});

export const item_base = byId([
  prop(30_051, '堆肥', 'compost', '让田里的作物多产一成。'),
  prop(30_052, '催熟粉', 'dung', '让田里的作物提前一成成熟。'),
  prop(30_053, '换种令', 'order_换种_green', '刷新屯田的种子。'),
]);

/** Items that the market sells once the farm is unlocked. */
export const shop_301 = byId(
  [30_051, 30_052, 30_053].map((item, index) => ({
    ...good(31 + index, `${item}:1`, `${COINS}:${priceOf(`${item}:1`, FULL_PRICE, COINS)}`, 1),
    unlock: levelOf('屯田'),
  })),
);

/** Fertilizers that the game offers when the player has none. */
export const shop_401 = byId(
  [30_051, 30_052].map((item, index) => good(21 + index, `${item}:1`, `${GOLD}:${priceOf(`${item}:1`)}`, 10)),
);

export const farm_farm = byId(
  GRADES.flatMap(([grade, time, amount], type) =>
    GRAINS.map(([name, item, exchange], kind) => ({
      id: (type + 1) * 100 + kind + 1,
      name: grade + name,
      type: type + 1,
      time,
      produce: `${item}:${amount}`,
      exchange,
      icon: `ttyl_img_zz${kind + 1}_png`,
      land: `ttyl_img_nt${kind + 1}_png`,
    })),
  ),
);

/** Rows of today's tasks about the farm. */
export const secretary_base = {
  11: {
    subtype: 11,
    first: 1,
    openid: 62,
    linked: 5201,
    title: '屯田',
    desc: '田地空着，该播种了',
    icon: 'item_grain_png',
  },
  12: {
    subtype: 12,
    first: 1,
    openid: 62,
    linked: 5203,
    title: '粮车',
    desc: '粮车有新消息',
    icon: 'item_grain_png',
  },
};

/** Entrance in the hall of treasures. */
const entrance = hallEntrance({
  system: 62,
  scene: 'spring_garden_grain_黄月英',
  line: '春种秋收，仓廪充实',
  rules: '开垦田地种植作物，押运粮草，小心劫粮。',
  reward: '41;42;43',
});
export const open_treasure = entrance.row;

export const i18n_local = texts(`${entrance.words}
17900 屯田
17901 好友农田
17902 运粮
17904 点击播种
17905 农田记录
17906 本次免费
17907 确定
17908 选择种子
17909 生长时间 <font color="#7A4418">{0}</font>
17910 产出
17912 可换
17913 播种
17914 刷新种子
17915 {0}　你帮助 <font color="#7A4418">{1}</font> 浇灌了农田
17916 {0}　你帮助 <font color="#7A4418">{1}</font> 驱除了害虫
17917 {0}　<font color="#7A4418">{1}</font> 帮你浇灌了农田
17918 {0}　<font color="#7A4418">{1}</font> 帮你驱除了害虫
17919 {0}\\n<font color="#7A4418">{1}</font> 的{2}车队抵达了目的地
17920 {0}\\n<font color="#7A4418">{1}</font> 劫走了 <font color="#7A4418">{2}</font> 的{3}
17921 {0}\\n<font color="#7A4418">{1}</font> 没能劫走 <font color="#7A4418">{2}</font> 的{3}
17922 {0}\\n<font color="#7A4418">{1}</font> 反击 <font color="#7A4418">{2}</font>，夺回{3}
17923 {0}\\n<font color="#7A4418">{1}</font> 反击 <font color="#7A4418">{2}</font> 失败，没能夺回{3}
17924 {0}\\n<font color="#AD1800">{1}</font> 劫了你的粮车，损失{2}
17925 {0}\\n<font color="#7A4418">{1}</font> 想劫你的粮车，被守军击退
17926 {0}\\n你劫了 <font color="#7A4418">{1}</font> 的粮车，获得{2}
17927 {0}\\n你没能劫下 <font color="#7A4418">{1}</font> 的粮车
17928 {0}\\n你反击 <font color="#7A4418">{1}</font>，夺回{2}
17929 {0}\\n你反击 <font color="#7A4418">{1}</font>，未能得手
17930 {0}\\n<font color="#AD1800">{1}</font> 反击了你，夺走{2}
17931 {0}\\n<font color="#7A4418">{1}</font> 反击你，未能得手
17932 农田求助
17933 农田里有害虫，产量会减少。\\n要请好友来帮忙吗？
17934 邀请好友
17935 {0}
17936 战力 {0}
17937 军团 {0}
17938 邀请
17939 已邀请
17940 今日还能帮助好友 <font color="#3F8000">{0}</font> 次
17941 今日还能劫粮 <font color="#9BE05A">{0}</font> 次
17942 免税时段 <font color="#FFE39A">{0}</font>
17943 雇佣护卫
17944 需要 <font color="{1}">{0}</font> 元宝
17945 护卫随行，粮车不会被劫
17946 路程越短、粮食越少，价钱越低
17947 暂时没有好友需要帮助
17949 你还没有粮车在路上
17950 你的粮车还在路上
17951 雇佣
17952 再想想
17953 劫粮
17954 要劫 <font color="#7A4418">{0}</font> 的粮车吗？\\n对方战力 {1}\\n得手可得 {2} <font color="#3F8000">{3}</font>
17955 运粮记录
17956 劫粮记录
17957 天下大事
17958 我的战报
17959 <font color="#AD1800"><u>反击</u></font>
17960 运送粮食
17961 关税 {0}%
17962 最少
17965 最多
17966 运送数量
17967 <font color="#7A4418">{0}</font> <font color="#3F8000">{1}</font>
17968 （额外）
17969 出发
17970 抵达后可换
17971 运粮结算
17972 途中遭遇
17978 有护卫随行，劫不得
17979 这是你自己的粮车
17980 粮食不足{0}，不能发车
17981 已是最多
17982 已是最少
17983 基础收益
17984 关税
17985 额外收益
17986 屯田说明
17987 播下种子，等它成熟就有收成。\\n害虫和干旱会减少产量，可以请好友帮忙，也可以雇管家料理。\\n\\n粮食装车运走，抵达后换成奖励。路上的粮车会被别人劫，也可以去劫别人的，被劫了还能反击。
17988 农田干旱，产量会减少。\\n要请好友来帮忙吗？
17992 劫了{0}的粮车，获得{1}
2258 反击{0}，夺回{1}
17993 今日的劫粮次数已用完
17994 遭遇 <font color="#7A4418">{0}</font>
17995 守住了粮食
17996 损失{0}
17997 一路平安
17998 要花{0}{1}刷新种子吗？
17999 请{0}秒后再刷新
18200 {0}的农田不需要帮助
18201 这里还没有好友的农田
18202 现在有贡品种子，确定要刷新吗？
18203 你已经劫过这辆粮车
18204 这辆粮车已经不能再劫
18205 已有护卫随行
18206 {0} 后成熟　预计收获 <font color="#{1}">{2}</font>{3}
18207 {0}
18208 现在不能运粮
18209 <font color="#9BE05A">护卫</font>
18210 <font color="#FF9A7A">被劫{0}次</font>
18212 记录
18213 帮好友
18214 兑换率
18215 施肥
18216 管家
18217 生长时间缩短{0}%
18218 害虫和干旱不会因为施肥而消失。
18219 产量提高{0}%
18220 作物长势良好。
18221 农田里有害虫。
18222 农田干旱。
18223 使用{0}
18224 ，提前收获{0}约{1}，省{2}分钟。
18225 ，产量提高{0}%。
18226 取消
18227 使用
18228 施肥
18229 短工
18230 管家
18231 大管家
18232 立刻解决眼前的害虫或干旱
18233 {0}分钟内自动料理农田
18235 {0}：每{1}换1个{2}
18236 管家料理中　{0}
18237 还没有播种
18238 运粮兑换率
18239 雇佣管家
18240 雇佣
18241 取消
18242 管家已经在料理农田
18243 大管家已经在料理农田
18244 花{0}元宝请短工解决眼前的麻烦吗？
18245 花{0}元宝雇佣管家吗？
18246 花{0}元宝雇佣大管家吗？
18247 农田现在没有麻烦
18248 雇佣管家
18249 <font color="#9BE05A"> +{0}</font>
18250 每种肥料每季最多用{0}次
18251 收获 {0}\\n损失 {1}\\n好友相助：{2}\\n管家料理：{3}
18252 除虫{0}次
18253 浇水{0}次
18254 无
18255 收成
18256 这种肥料每季最多用{0}次
18257 商店里暂时没有这种肥料
18258 补{0}元宝差价，换成大管家吗？
18259 还没有记录
18260 反击
18261 还没有好友
18262 离线
1534 无
`);
