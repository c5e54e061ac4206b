import { drop_base, drop_group } from '../resource/config/drop';
import { equip_base } from '../resource/config/equip';
import { item_base } from '../resource/config/item';
import type { Answers } from './answers';
import { any, counted, grant, type Pairs, pairs, take, times } from './player';

const NOT_ENOUGH = 1102;

/** One draw: each plain slot, and one of each group. */
function drawn(dropId: number): Pairs {
  const row: Record<string, number> = drop_base[dropId]!;
  const slots = Array.from({ length: 12 }, (_, index) => index + 1).filter(slot => row[`id${slot}`]);
  return slots.map(slot => {
    const [id, count] = [row[`id${slot}`]!, row[`num${slot}`]!];
    if (!row[`isg${slot}`]) return { k: id, v: count };
    const member = any(Object.values(drop_group).filter(({ gid }) => gid === id));
    return { k: member.id, v: member.num * count };
  });
}

/** What so many of an item turn into, or nothing where a choice is missing. */
function yieldOf(row: Record<string, any>, count: number, choice?: number): Pairs {
  const { effecttype, param, dropid, roll } = row;
  if (effecttype === 2 || effecttype === 5) {
    const options = pairs(String(param).replaceAll(/(^|\|)\d+,/g, ';'));
    return choice === undefined ? [] : times([options[choice]!], count);
  }
  if (!dropid) return param ? times(pairs(String(param)), count) : [];
  return Array.from({ length: count }, () => (roll === 0 ? [any(drawn(dropid))] : drawn(dropid))).flat();
}

/** One entry an item. */
function merged(list: Pairs): Pairs {
  const sums = new Map<number, number>();
  for (const { k, v } of list) sums.set(k, (sums.get(k) ?? 0) + v);
  return [...sums].map(([k, v]) => ({ k, v }));
}

const listed = (text: string, value: number): boolean => !text || text.split(',').map(Number).includes(value);

export const answers: Answers = {
  2401: (_, player) => ({ il: counted(player, 'ui') }),
  2402: ({ useId, useNum = 1, exchId }, player) => {
    const row: Record<string, any> | undefined = (item_base as Record<number, object>)[useId];
    const gains = row ? merged(yieldOf(row, useNum, exchId)) : [];
    const used = row?.['effecttype'] === 1 ? useNum * row['param'] : useNum;
    if (!gains.length || useNum < 1 || !take(player, [{ k: useId, v: used }])) return { state: NOT_ENOUGH };
    return { ob: grant(player, gains) };
  },
  2604: ({ colours, stars }, player) => {
    const sold = counted(player, 'ue').filter(({ i }) => {
      const { quality, star } = equip_base[i]!;
      return listed(colours, quality) && listed(stars, star);
    });
    if (!sold.length) return { state: 404 };
    const price = merged(sold.flatMap(({ i, c }) => times(pairs(equip_base[i]!.price), c)));
    take(
      player,
      sold.map(({ i, c }) => ({ k: i, v: c })),
    );
    return { ob: grant(player, price) };
  },
};

export const openings = {
  20104: 'Object.values(GameData.config.item_base).find(row => row.effecttype === 2)',
  20721: '[1, 2], []',
  20722: 'Object.values(GameData.config.equip_base)[0], 5',
};
