import { each } from '../../../resource/config/_rows';

const FAMILY_NAMES = '赵 钱 孙 李 周 吴 郑 王 司马 诸葛 夏侯 公孙 上官 欧阳 慕容 令狐 皇甫 独孤 东方 南宫'.split(' ');
const MALE_NAMES = '云 破虏 长风 伯言 子龙 奉先 孟起 文远 元直 士元 公瑾 仲谋 玄德 云长 翼德 汉升'.split(' ');
const FEMALE_NAMES = '婉儿 尚香 月英 文姬 采薇 若兰 明月 红玉 青鸾 飞燕 如意 素心'.split(' ');

/** Family names, and given names for lords and ladies. The columns have different lengths. */
export const avatar_name = each(1, FAMILY_NAMES.length, row => ({
  first: FAMILY_NAMES[row - 1] ?? '',
  last: MALE_NAMES[row - 1] ?? '',
  femalelast: FEMALE_NAMES[row - 1] ?? '',
}));
