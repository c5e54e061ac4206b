import { skill_base } from '../../../resource/config/fight';
import { heroNamed, skillsOf } from '../../../resource/config/heroes';

/** Special abilities of leaders, with their names and descriptions for players. */
const GIFTS = {
  bond: ['同心', '部众分担他所受的伤害。'],
  counter: ['反击', '受到攻击时，有几率还击。'],
  swift: ['连击', '击杀敌人后，立即再次出手。'],
} as const;

interface Leader {
  name: string;
  /** Rage skill, if it differs from the general's usual one. */
  skill?: number;
  gift: keyof typeof GIFTS;
  /** Texts: the leader's traits, a suitable line-up, and how to win. Semicolons separate entries. */
  character: string;
  desc: string;
  method: string;
}

/** Rage skill that also takes rage from an enemy. */
const DRAIN_RAGE_SKILL = 207;

const LEADERS: Leader[] = [
  {
    name: '张角',
    gift: 'bond',
    character: '专攻后排;召唤力士;部众分伤',
    desc: '后排安排生命高的武将;上阵能攻击全体的武将',
    method: '武将坚持得越久，造成的伤害越多；上阵克敌武将，伤害更高。',
  },
  {
    name: '董卓',
    skill: DRAIN_RAGE_SKILL,
    gift: 'counter',
    character: '专攻前排;夺取怒气;伺机反击',
    desc: '前排安排生命高的武将承受攻击;后排安排治疗，抵消反击',
    method: '站在最前的武将会先失去怒气，主力宜放在其后。',
  },
  {
    name: '吕布',
    gift: 'swift',
    character: '横扫前排;令人眩晕;杀后连击',
    desc: '前排不放残弱的武将，以免助他连击;后排安排治疗与护盾',
    method: '只要无人倒下，他每回合就只能出手一次。',
  },
];

/** How each leader fights: usual attack, rage skill, and special ability (`gift`) with its texts. */
export const leaders = LEADERS.map(({ name, skill, gift, ...texts }) => {
  const { id, skin, vocation } = heroNamed(name);
  const [attackId, rageId] = skillsOf(id, vocation);
  const [attack, rage] = [attackId, skill ?? rageId].map(number => skill_base[number]!);
  return { ...texts, name, skin, attack: attack!, rage: rage!, gift, giftTexts: GIFTS[gift] };
});
