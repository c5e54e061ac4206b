import { drop_base, drop_group } from '../../../resource/config/drop';
import { equip_base } from '../../../resource/config/equip';
import { item_base } from '../../../resource/config/item';
import type { Answers } from '../../../sandbox/answers';
import { freeEquips } from '../../../sandbox/hero/roster';
import { grant, itemCounts, multiply, type Pairs, pairs, pickRandom, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';

/** Returns what each slot of a drop can contain: an item, or one of a group. */
function slotsOf(dropId: number): Pairs[] {
  const row: Record<string, number> = drop_base[dropId]!;
  const slots = Array.from({ length: 12 }, (_, index) => index + 1).filter(slot => row[`id${slot}`]);
  return slots.map(slot => {
    const [id, count] = [row[`id${slot}`]!, row[`num${slot}`]!];
    if (!row[`isg${slot}`]) return [{ k: id, v: count }];
    const members = Object.values(drop_group).filter(({ gid }) => gid === id);
    return members.map(member => ({ k: member.id, v: member.num * count }));
  });
}

/** Returns the result of one draw: an item from each slot. */
export const drawOnce = (dropId: number): Pairs => slotsOf(dropId).map(pickRandom);

/** Values of `roll`. Boxes with any other value give an item from each slot. */
const ONE_AT_RANDOM = 0;
const SEVERAL_AT_RANDOM = 4;

/** Returns the content of one box, by the rule in its row. */
function contentOf({ dropid, roll, param }: Record<string, any>): Pairs {
  if (roll === ONE_AT_RANDOM) return [pickRandom(drawOnce(dropid))];
  if (roll !== SEVERAL_AT_RANDOM) return drawOnce(dropid);
  const goods = slotsOf(dropid).flat();
  while (goods.length > Number(param)) goods.splice(Math.floor(Math.random() * goods.length), 1);
  return goods;
}

/** Returns what an amount of an item turns into, or nothing if a choice is missing. */
function yieldOf(row: Record<string, any>, count: number, choice?: number): Pairs {
  const { effecttype, param, dropid } = row;
  // With these effects, the player chooses one of the options in `param`. A number before them is their country.
  if (effecttype === 2 || effecttype === 5) {
    const options = pairs(String(param).replaceAll(/\d+,/g, '').replaceAll('|', ';'));
    return choice === undefined ? [] : multiply([options[choice]!], count);
  }
  if (!dropid) return param ? multiply(pairs(String(param)), count) : [];
  return Array.from({ length: count }, () => contentOf(row)).flat();
}

/** Adds up entries of the same item. */
function addedUp(list: Pairs): Pairs {
  const sums = new Map<number, number>();
  for (const { k, v } of list) sums.set(k, (sums.get(k) ?? 0) + v);
  return [...sums].map(([k, v]) => ({ k, v }));
}

const isSelected = (text: string, value: number): boolean => !text || text.split(',').map(Number).includes(value);

export const answers: Answers = {
  2401: (_, player) => ({ il: itemCounts(player, 'ui') }),
  2402: ({ useId, useNum = 1, exchId }, player) => {
    const row: Record<string, any> | undefined = (item_base as Record<number, object>)[useId];
    const gains = row ? yieldOf(row, useNum, exchId) : [];
    // Shards merge into a general, who needs `param` of them.
    const isMerge = row?.['effecttype'] === 1;
    const used = isMerge ? useNum * row['param'] : useNum;
    if (!gains.length || useNum < 1 || !take(player, [{ k: useId, v: used }])) return NOT_ENOUGH;
    // Icons of generals show no count, so each general has its own.
    return { ob: grant(player, isMerge ? gains : addedUp(gains)) };
  },
  // `colours` are qualities.
  2604: ({ colours, stars }, player) => {
    // Equipment that a general wears cannot be sold.
    const sold = [...freeEquips(player)]
      .map(([k, v]) => ({ k, v }))
      .filter(({ k, v }) => {
        const { quality, star } = equip_base[k]!;
        return v > 0 && isSelected(colours, quality) && isSelected(stars, star);
      });
    if (!sold.length) return { state: 404 };
    const price = addedUp(sold.flatMap(({ k, v }) => multiply(pairs(equip_base[k]!.price), v)));
    take(player, sold);
    return { ob: grant(player, price) };
  },
};

/** Bag items, equipment, and other items that the bag shows. */
export const startingItems = [
  '30001:12;30002:6;30003:2;30004:260;30005:84;30006:21;30007:3;30010:18;30011:7;30012:3;30013:9;30014:5',
  '30020:1;30021:2;30022:1;30023:1;30101:46;30102:8;30103:15;30104:1;30106:4;30108:6;30109:12',
  '30201:1280;30202:96;30203:4;30204:75;30205:640;30206:88;30207:12',
  '31201:72;31202:50;31204:36;31101:18;31105:64;31301:22;31303:110;31401:8;31402:45;31407:51;31503:12;31504:30',
  '40101:9;40201:6;40302:4;40403:2;40501:1;41101:11;41202:5;41303:3;41401:2;42102:7;42203:4;42301:3;43101:8;43301:2',
  '40102:6;41102:5;42101:9;43102:4;40303:3;41302:3;42302:2;43203:3;45033:1;45054:1',
  '60001:2;60002:1;60004:1;60007:1',
].join(';');

export const viewArgs = {
  20104: 'Object.values(GameData.config.item_base).find(row => row.effecttype === 2)',
  20721: '[1, 2], []',
  20722: 'Object.values(GameData.config.equip_base)[0], 5',
};
