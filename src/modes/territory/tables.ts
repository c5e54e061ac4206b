import { OUTPOSTS } from '../../../resource/art/places/spots';
import { hallEntrance } from '../../../resource/config/_halls';
import { byId, rounded, settings, texts } from '../../../resource/config/_rows';
import { guards } from '../../../resource/config/dragon';

export const implementedSystems = [71];

/** Lands, with their pictures, defenders and rewards. */
const LANDS = [
  { name: '东海', icon: 'kjpt_img_donghai_jpg', foes: '东海守军', gains: '30205:3;2:16000' },
  { name: '西域', icon: 'kjpt_img_xiyu_jpg', foes: '西域守军', gains: '14:40;2:12000' },
  { name: '南疆', icon: 'kjpt_img_nanjiang_jpg', foes: '南疆守军', gains: '16:1;4:9000' },
  { name: '北漠', icon: 'kjpt_img_beimo_jpg', foes: '北漠守军', gains: '30201:3;4:12000' },
];
const FIRST_NAME = 21_250;
const STOREYS = 8;
const CHECKPOINTS = OUTPOSTS.length;
/** Level of the first guards, which suits a player who has just unlocked the mode, and its growth per checkpoint. */
const [FIRST_LEVEL, LEVELS_A_CHECKPOINT] = [17, 1.4];

const multiplied = (gains: string, factor: number): string =>
  gains
    .split(';')
    .map(pair => pair.split(':').map(Number))
    .map(([item, count]) => `${item}:${count! * factor > 100 ? rounded(count! * factor) : Math.ceil(count! * factor)}`)
    .join(';');

export const territory_init = settings({ battleId: '30119:1', purchase: 5, price: '1:50;1:50;1:80;1:100' });

export const territory_base = byId(
  LANDS.flatMap(({ foes, gains }, land) =>
    Array.from({ length: STOREYS * CHECKPOINTS }, (_, index) => {
      const [storey, checkpoint] = [1 + Math.floor(index / CHECKPOINTS), 1 + (index % CHECKPOINTS)];
      const lineUp = 9 + land * 13 + index * 3;
      return {
        id: (land + 1) * 1000 + storey * 10 + checkpoint,
        type: land + 1,
        storey,
        checkpoint,
        npc: guards(FIRST_LEVEL + index * LEVELS_A_CHECKPOINT, lineUp),
        explain: `<font color=#7A4418>${foes}</font>据守此地，击退他们，继续前进。`,
        reward: `1:${10 + storey * 5};${multiplied(gains, 2 + storey)}`,
        show: multiplied(gains, 1 + storey / 4),
      };
    }),
  ),
);

export const territory_type = byId(
  LANDS.map(({ icon }, index) => ({
    id: index + 1,
    icon,
    name: FIRST_NAME + index,
    coordinate: OUTPOSTS.map(spot => spot.join(',')).join('|'),
  })),
);

/** How many checkpoints a land's tasks require. */
const GOALS = [3, 10, 20, 40];

/** Tasks for all lands together, then for each land. Each goal requires the one before it. */
export const territory_soulglory = byId(
  [0, 1, 2, 3, 4].flatMap(vocation =>
    GOALS.map((goal, step) => {
      const id = vocation * 10 + step + 1;
      const value = vocation ? goal : goal * 3;
      const where = vocation ? LANDS[vocation - 1]!.name : '四海';
      return {
        id,
        vocation,
        value,
        desc: `在${where}攻克{0}处据点`,
        opentask: step ? id - 1 : 0,
        sequence: id,
        reward: `1:${30 * (step + 1)};30119:${1 + step};30203:${2 + step}`,
      };
    }),
  ),
);

/** Entrance in the hall of expeditions. */
const entrance = hallEntrance({
  system: 71,
  scene: 'noon_river_ship_甘宁',
  line: '开疆拓土，威震四海',
  rules: '沿各地之路逐一攻克据点，战胜守军即可占领。',
  reward: '30205;14;16',
});
export const open_hall = entrance.row;

export const i18n_local = texts(`${entrance.words}
21200 剩余挑战次数 <font color=#7A4418>{0}</font>
21201 四海征途规则
21202 四海各有八重疆域，沿路依次攻克据点。\\n首次攻克可得首通奖励，之后可以扫荡。\\n次数用完后可使用征海令，或以元宝购买。\\n每过七日，会有一地休兵两日。
21203 花费{0}{1}购买1次挑战？\\n还可购买{2}次
21206 守军战力
21207 据点情报
21208 奖励
21209 首通奖励
21210 扫荡奖励
21212 已攻克 {0}/{1}
21213 休兵中，{0}天后再战
21214 出征
21216 领取
21217 未完成
21218 挑战次数已用完，是否使用1个{0}？\\n当前拥有{1}个
21219 今日挑战次数已用完
21220 距下次休兵 {0}
21221 第{0}重疆域
21222 扫荡
21223 挑战
21224 请先攻克前面的据点
21225 据点 {0}-{1}
21231 上一重
21232 下一重
21233 四海征途
21234 四海
21235 东海
21236 西域
21237 南疆
21238 北漠
21239 征途任务
21240 消耗
21241 今日购买次数已用完
${LANDS.map(({ name }, index) => `${FIRST_NAME + index} ${name}`).join('\n')}
`);
