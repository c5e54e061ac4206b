import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import type { Group, Label } from '../../engine';
import { attributes } from '../../ui';
import { Attrib } from '../HeroConst';

/** What a general fights with. */
export const MAIN = [Attrib.ATK, Attrib.HP, Attrib.PHY_DEF, Attrib.MAG_DEF];

/** How strong somebody was before a step. */
export interface Before {
  power: number;
  stats: KV[];
}

/** His strength now, as it stays when he grows. */
export function strengthNow(id: number): Before {
  const his = App.UserData.hero.heroVo.get(id);
  return { power: his.getAllPower(), stats: his.fenv._4v.map(pair => ({ ...pair })) };
}

/** One attribute in a text with slots for its name and its value. */
export function attributeLine(text: number, k: number, v: number) {
  const [line] = attributes([{ k, v }], { rounding: 'whole' });
  return App.tr2(text, line!.name, line!.text);
}

/** Fills the labels of a group with attributes; those left over take no room. */
export function showAttributes(group: Group, text: number, list: readonly KV[]): void {
  for (const [index, label] of (group.children as Label[]).entries()) {
    const pair = list[index];
    label.textFlow = pair ? attributeLine(text, pair.k, pair.v) : [];
    label.excluded = !pair;
  }
}

/** The main attributes out of a list that has more. */
export const mainOf = (list: readonly KV[]): KV[] => MAIN.map(k => ({ k, v: GameUtils.getVByK(list, k) }));
