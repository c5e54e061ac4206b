import { hallEntrance } from '../../../resource/config/_halls';
import { byId, rounded, settings, texts } from '../../../resource/config/_rows';
import { shownGuards } from '../../../resource/config/dragon';

export const implementedSystems = [68];

const STOREYS = 12;
const CHECKPOINTS = 6;
/** Level of the first guards, which suits a player who has just unlocked the mode, and its growth per checkpoint. */
const [FIRST_LEVEL, LEVELS_PER_CHECKPOINT] = [16, 0.9];

const rows = Array.from({ length: STOREYS * CHECKPOINTS }, (_, index) => {
  const [storey, checkpoint] = [1 + Math.floor(index / CHECKPOINTS), 1 + (index % CHECKPOINTS)];
  const isLast = checkpoint === CHECKPOINTS;
  return {
    id: storey * 100 + checkpoint,
    storey,
    checkpoint,
    npc: shownGuards(FIRST_LEVEL + index * LEVELS_PER_CHECKPOINT, 7 + index * 7),
    reward: `${isLast ? `1:${20 * storey};` : ''}2:${rounded(6000 * (index + 5))};10:${4 + storey};30201:${2 + storey}`,
    /** How many generals may fall for each number of stars. */
    starnumber: '5:1;2:2;0:3',
  };
});

export const pavilion_init = settings({ days: 7 });
export const pavilion_base = byId(rows);

export const secretary_base = {
  30: {
    subtype: 30,
    first: 1,
    title: '摘星楼',
    desc: '有楼层可以速通',
    icon: 'item_star_png',
    linked: 5300,
    openid: 68,
  },
};

/** Entrance in the hall of treasures. */
const entrance = hallEntrance({
  system: 68,
  scene: 'lanterns_palace_startower_貂蝉',
  line: '更上一层楼',
  rules: '逐层挑战守将，阵亡越少，得星越多。',
  reward: '10;30201;1',
});
export const open_treasure = entrance.row;

export const i18n_local = texts(`${entrance.words}
19200 摘星楼
19201 摘星楼规则
19202 逐层挑战各关守将，阵亡越少，得星越多。\\n通过任意一关即可挑战下一关，三星关卡无需再战。\\n每周重置，以往最高楼层之下可一键速通。\\n星数越多，摘星商店可兑换的宝物越多。
19203 星数：{0}
19204 重置倒计时 {0}
19205 第{0}层
19206 未开启
19207 进入
19208 星数 {0}/{1}
19209 通过前一层后开启
19210 {0}-{1}关
19211 通关奖励
19212 通过前一关后开启
19213 请先通过前一层的最后一关
19214 本关已获得三星
19215 一键速通
19216 速通本层
19217 阵亡少于{0}人
19218 速通{0}层
19219 通过{0}关，获得{1}星
19221 获得奖励
19222 通关评价
19223 获得奖励
19224 本次没有新的奖励
`);
