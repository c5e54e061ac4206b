import { byId, each, rounded, settings, texts } from '../../../resource/config/_rows';

/** System 48 is totems. */
export const implementedSystems = [48];

const MAX_LEVEL = 40;

/** Stones activate and advance a totem; steps cost wood and honour. */
const STONE = 30_323;
const STEP_COST = '30324:1;11:20';

/** A step whose number is a multiple of this brings several times the experience. */
const BONUS_INTERVAL = 50;

export const military_init = settings({
  maxLV: MAX_LEVEL,
  counter: BONUS_INTERVAL,
  multiple: '2,3,4,5',
  expend: STEP_COST,
  sellItem: 1,
});

export const military_book = byId(
  ['青龙', '朱雀', '白虎', '玄武'].map((name, index) => ({
    id: index + 1,
    name,
    upitem: STONE,
    activenum: 10 + index * 10,
    baseattr: `101:${120 + index * 20};201:${960 + index * 160};301:${60 + index * 10};401:${60 + index * 10}`,
    spattrid: index + 1,
  })),
);

export const military_lvdata = each(1, MAX_LEVEL, level => ({
  reqexp: rounded(60 + level * 30),
  ...([0, 1].includes(level % 10) && level > 1 && { upcost: 5 + Math.floor(level / 10) * 5 }),
  addattr: `101:${level * 30};201:${level * 240};301:${level * 12};401:${level * 12}`,
}));

/** Additional attribute of each totem, from certain levels on. */
const SPECIAL = ['507', '501', '503', '508'];

export const military_spdata = byId(
  SPECIAL.flatMap((attribute, index) =>
    [10, 20, 30, 40].map((reqbooklv, step) => ({
      id: index * 10 + step + 1,
      spattrid: index + 1,
      reqbooklv,
      attr: `${attribute}:${(step + 1) * 0.015}`,
    })),
  ),
);

export const i18n_local = texts(`
12100 当前属性
12101 下一级属性
12102 激活图腾，可强化全体武将
12103 激活
12104 获取途径
12105 再培养{0}次，必得{1}倍经验
12106 培养1次
12107 培养10次
12108 培养50次
12109 经验已满，突破后可继续培养
12110 突破
12111 {0}/{1}
12112 未激活
12113 {0}  <font color="{2}">{1}</font>
12114 消耗
12115 图腾
12116 激活图腾后，全体武将获得属性加成。\\n培养可提升图腾等级，每${BONUS_INTERVAL}次培养必有一次获得多倍经验，培养越多，倍数越高。\\n每到一定等级，需消耗图腾石突破。\\n达到指定等级后，可获得特殊属性。
12117 {0}  <font color="{2}">{1}</font> <font color="{4}">({3}级)</font>
12118 图腾已满级
12119 {1}倍暴击！共获得{0}点经验
`);
