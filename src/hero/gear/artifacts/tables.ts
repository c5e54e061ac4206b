import type { ItemWord } from '../../../../resource/art/items';
import { byId, each, rounded, settings } from '../../../../resource/config/_rows';
import { sourcesOf } from '../../../../resource/config/_sources';
import { heroNamed } from '../../../../resource/config/heroes';

/** Artifacts with their general and picture. */
const ARTIFACTS: [name: string, hero: string, word: ItemWord][] = [
  ['雌雄双股剑', '刘备', 'arms_twins_red'],
  ['青龙偃月刀', '关羽', 'arms_guandao_green_青'],
  ['丈八蛇矛', '张飞', 'arms_serpent'],
  ['龙胆亮银枪', '赵云', 'arms_spear_red_龙'],
  ['虎头湛金枪', '马超', 'arms_spear_amber_湛'],
  ['养由基弓', '黄忠', 'bow'],
  ['白羽扇', '诸葛亮', 'arms_plumes_blue'],
  ['连环策', '庞统', 'slips_连环'],
  ['绿沉枪', '姜维', 'arms_spear_green_沉'],
  ['倚天剑', '曹操', 'arms_sword_blue_倚'],
  ['狼顾印', '司马懿', 'seal_狼'],
  ['麒麟刀', '夏侯惇', 'arms_saber_blue_麒'],
  ['月牙戟', '张辽', 'arms_crescent'],
  ['恶来双戟', '典韦', 'arms_pair_red_恶'],
  ['遗计锦囊', '郭嘉', 'sack_计_red'],
  ['洛神佩', '甄姬', 'charm'],
  ['吴王剑', '孙权', 'arms_sword_red_吴'],
  ['霸王枪', '孙策', 'arms_trident_red_霸'],
  ['焦尾琴', '周瑜', 'burntharp'],
  ['夷陵火策', '陆逊', 'slips_火'],
  ['虎威刀', '吕蒙', 'arms_saber_green_虎'],
  ['弓腰铃', '孙尚香', 'bell'],
  ['方天画戟', '吕布', 'arms_halberd_violet'],
  ['霓裳羽衣', '貂蝉', 'robe'],
  ['七星宝刀', '董卓', 'arms_saber_amber_星'],
  ['太平杖', '张角', 'arms_staff_amber'],
  ['青囊', '华佗', 'sack_囊_green'],
  ['毒士策', '贾诩', 'slips_毒'],
];

const MAX_LEVEL = 30;

export const artifact_base = byId(
  ARTIFACTS.map(([name, hero, word], index) => ({
    id: 50_001 + index,
    name,
    icon: `item_${word}_png`,
    type: 5,
    quality: index % 3 ? 5 : 6,
    attribute: '101:1200;201:9600;301:420;401:420',
    talent: '5:1;10:2;20:3;30:4',
    score: index % 3 ? 9600 : 12_800,
    hero: heroNamed(hero).id,
    ...sourcesOf(['限时活动']),
    // Each upgrade accepts this currency in place of copies, one for one.
    recovery: '6:1',
    sequence: index + 1,
    desc: `${hero}的专属神器，唯有本人可以佩戴。`,
  })),
);

const artifactsByHero = new Map(Object.values(artifact_base).map(({ id, hero }) => [hero, id]));

/** Returns the id of a general's artifact. */
export const artifactOf = (hero: number): number | undefined => artifactsByHero.get(hero);

export const artifact_level = each(1, MAX_LEVEL, level => ({
  level,
  attributeadd: `101:${40 + level * 8};201:${320 + level * 60};301:${10 + level * 2};401:${10 + level * 2}`,
  coin: rounded(8000 * level ** 1.4),
  expend: level % 5 ? 0 : level / 5,
  scoreadd: 120,
}));

const TALENTS: [attribute: string, desc: string][] = [
  ['102:0.05', '佩戴者攻击提升5%'],
  ['202:0.08', '佩戴者生命提升8%'],
  ['501:0.1', '佩戴者暴击提升10%'],
  ['507:0.12', '佩戴者伤害提升12%'],
];

export const artifact_talent = each(1, TALENTS.length, id => {
  const [attribute, desc] = TALENTS[id - 1]!;
  return { id, target: '0', attribute, desc };
});

export const artifact_init = settings({ currency: 6, spend: '1:20', decNumber: 10 });
