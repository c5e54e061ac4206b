import { App } from '../../core/App';
import { TotemConfig } from './TotemConfig';
import type { Totem } from './TotemModel';

const has = (item: number, count: number): boolean => App.UserData.bag.getItemCount(item) >= count;

export class TotemUtils {
  /** Whether a totem has to advance now, which is necessary at levels that end in 9 or 0. */
  static checkAdvance({ lv, exp }: Totem): boolean {
    return [9, 0].includes(lv % 10) && exp >= Number(TotemConfig.totem_lvData[lv]?.reqexp);
  }

  /** Returns how many of its own item a totem needs to advance. */
  static advanceCost({ lv }: Pick<Totem, 'lv'>): number {
    return Number(TotemConfig.totem_lvData[lv + 1]?.upcost ?? 0);
  }

  static canUpgrade(steps: number): boolean {
    return TotemConfig.getExpends().every(([item, count]) => has(item, count * steps));
  }

  static checkRedByType(type: number): boolean {
    const { upitem, activenum } = TotemConfig.totem_book[type]!;
    const totem = App.UserData.totem.getTotemDataByType(type);
    if (!totem) return has(upitem, activenum);
    if (totem.lv >= TotemConfig.maxLV) return false;
    return TotemUtils.checkAdvance(totem) ? has(upitem, TotemUtils.advanceCost(totem)) : TotemUtils.canUpgrade(1);
  }

  static checkRed(): boolean {
    return Object.values(TotemConfig.totem_book).some(({ id }) => TotemUtils.checkRedByType(id));
  }
}
