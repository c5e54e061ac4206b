import type { ItemWord } from '../art/items';
import { byId } from './_rows';
import { sourcesOf } from './_sources';
import { levelOf, type SystemName } from './unlock';

/** Source of a currency: text, jump, and the level that opens it. */
type Source = [words: string, jump: number | undefined, level: number];

const fromSystem = (system: SystemName, jump: number | undefined, words: string = system): Source => [
  words,
  jump,
  levelOf(system),
];

const CAMPAIGN: Source = ['征战收益', 100, 1];
const LEGION = fromSystem('军团', 1502);
const DUTIES = fromSystem('任务', 3701, '每日任务');
const TOWN: Source = ['共筑新城', 4539, 1];
const FARM = fromSystem('屯田', 5201);
const DICE: Source = ['行军棋任务', 48_704, 1];
/** Each of the daily dungeons opens at a level of its own. */
const MERITS: Source = ['战功副本', 1903, 28];
const SOULS: Source = ['将魂副本', 1904, 35];
const TOTEMS: Source = ['图腾副本', 1905, 70];

/** Id, name, picture, quality, use and sources of a currency. The first source opens if a player has too little. */
type Currency = [id: number, name: string, word: ItemWord, quality: number, use: string, from: Source[]];

const CURRENCIES: Currency[] = [
  [1, '元宝', 'ingot', 5, '珍稀的货币，可购买各种道具。', [['充值获得', 1000, 1]]],
  [2, '铜币', 'coin', 2, '通用的货币，用于升级与打造。', [CAMPAIGN, fromSystem('商团兑换', 1600)]],
  [3, '主公经验', 'rising_mint_主_green', 3, '提升主公的等级。', [CAMPAIGN]],
  [4, '武将经验', 'rising_mint_将_red', 3, '提升武将的等级。', [CAMPAIGN]],
  [5, '将魂', 'soul', 4, '可在将魂商店与战魂集市使用。', [['遣散武将', 703, 1], SOULS]],
  [6, '神器精华', 'ore_神器_blue', 4, '可代替神器作为强化的材料。', [fromSystem('神器', undefined, '分解神器')]],
  [
    7,
    '国器之心',
    'core',
    5,
    '可在国器商店使用。',
    [fromSystem('国器阁', 3602, '国器寻访'), fromSystem('国器阁', 3603, '分解国器')],
  ],
  [8, '军团贡献', 'mint_贡_violet', 3, '可在军团商店使用，也用于祈福与军团科技。', [LEGION]],
  [9, '委派令', 'order_委派_night', 3, '派遣武将完成委托时消耗。', [CAMPAIGN, fromSystem('北伐', 4401)]],
  [10, '寻宝令', 'order_寻_green', 4, '可在摘星商店使用，也可在藏宝阁寻宝。', [fromSystem('摘星楼', 5300)]],
  [11, '战功', 'order_功_red', 3, '可在战功商店使用，也用于战符与图腾。', [MERITS]],
  [
    14,
    '玄铁',
    'iron',
    3,
    '提升国器等级所需，也可在玄铁商店使用。',
    [fromSystem('险路', 2000), fromSystem('四海征途', 5800)],
  ],
  [16, '军粮', 'sack_粮_green', 2, '可在逐鹿商店使用。', [fromSystem('四海征途', 5800), fromSystem('逐鹿中原', 4004)]],
  [17, '招贤积分', 'mint_贤_violet', 4, '招募所得，集满且累计充值达标后，可领取一名五星武将。', [['招募武将', 900, 1]]],
  [19, '军团经验', 'rising_banner', 3, '提升军团的等级。', [fromSystem('军团', 1505, '军团捐献')]],
  [20, '活跃度', 'mint_活_green', 3, '可领取活跃奖励。', [DUTIES]],
  [
    21,
    '试炼币',
    'mint_试_amber',
    4,
    '可在试炼商店使用。',
    [fromSystem('影之试炼', 6100), fromSystem('北伐', 4401), TOTEMS],
  ],
  [22, '声望', 'mint_望_night', 3, '可在声望商店使用。', [fromSystem('过五关', 5900)]],
  [23, '比武币', 'mint_武_red', 4, '可在比武商店使用。', [fromSystem('比武场', 2100)]],
  [24, '天梯币', 'mint_梯_blue', 4, '可在天梯商店使用。', [fromSystem('天梯', 4005)]],
  [
    28,
    '活动兑换券',
    'invite_兑换_amber',
    4,
    '可在活动的商店使用。',
    [
      ['征战寻宝', 4505, 1],
      ['虎牢讨魔', 4524, 1],
    ],
  ],
  [30, '伤药', 'jar_伤_night', 3, '华容道中随军携带的良药，可恢复所有武将。', [fromSystem('华容道', 5001)]],
  [38, '筑城币', 'mint_城_green', 4, '可在筑城商店使用。', [TOWN]],
  [39, '青砖', 'brick', 2, '筑城所需的材料。', [TOWN]],
  [40, '良木', 'planks', 2, '筑城所需的材料。', [TOWN]],
  [41, '稻米', 'sack_米_amber', 3, '屯田的收成，装上粮车运走，可换取奖励。', [FARM]],
  [42, '大豆', 'soybean', 3, '屯田的收成，装上粮车运走，可换取奖励。', [FARM]],
  [43, '高粱', 'sorghum', 3, '屯田的收成，装上粮车运走，可换取奖励。', [FARM]],
  [44, '如意骰', 'luckydice', 5, '掷出时自选点数，在行军棋中使用。', [DICE]],
  [45, '普通骰', 'dice', 3, '在行军棋中掷出，点数全凭运气。', [DICE]],
  [46, '粽子', 'zongzi', 3, '可在龙舟商店使用。', [['龙舟竞渡', 4900, 1]]],
  [54, '战令经验', 'order_战_red', 4, '提升战令的等级。', [DUTIES]],
];

/** Items in the player's record, with ids below 1000. */
export const item_resource = byId(
  CURRENCIES.map(([id, name, word, quality, desc, from]) => ({
    id,
    name,
    icon: `item_${word}_png`,
    type: 3,
    quality,
    desc,
    ...sourcesOf(...from.map(([words, jump]) => [words, jump] as const)),
    sequence: 0,
  })),
);

/** Returns the level at which players can first get a currency. No shop that requires it opens earlier. */
export const firstLevelWith = (currency: number): number =>
  Math.min(...CURRENCIES.find(([id]) => id === currency)![5].map(([, , level]) => level));
