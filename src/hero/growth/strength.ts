import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import type { Group, Label } from '../../engine';
import { attributes } from '../../ui';
import { Attrib } from '../HeroConst';

/** The four main attributes. */
export const MAIN_ATTRIBUTES = [Attrib.ATK, Attrib.HP, Attrib.PHY_DEF, Attrib.MAG_DEF];

/** Combat power and main attributes of a general at one moment. */
export interface StrengthSnapshot {
  power: number;
  stats: KV[];
}

/** Returns a copy of the general's strength, which stays the same when he grows. */
export function strengthNow(id: number): StrengthSnapshot {
  const vo = App.UserData.hero.heroVo.get(id);
  return { power: vo.getAllPower(), stats: vo.fenv._4v.map(pair => ({ ...pair })) };
}

/** Returns an attribute as a line. The text with this id has slots for name and value. */
export function attributeLine(textId: number, k: number, v: number) {
  const [line] = attributes([{ k, v }], { rounding: 'whole' });
  return App.tr2(textId, line!.name, line!.text);
}

/** Shows attributes in the labels of a group, and hides the remaining labels. */
export function showAttributes(group: Group, textId: number, list: readonly KV[]): void {
  for (const [index, label] of (group.children as Label[]).entries()) {
    const pair = list[index];
    label.textFlow = pair ? attributeLine(textId, pair.k, pair.v) : [];
    label.excluded = !pair;
  }
}

/** Returns only the main attributes of a list. */
export const mainOf = (list: readonly KV[]): KV[] => MAIN_ATTRIBUTES.map(k => ({ k, v: GameUtils.getVByK(list, k) }));
