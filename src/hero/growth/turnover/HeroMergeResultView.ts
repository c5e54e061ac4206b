import { App } from '../../../core/App';
import { GameUtils } from '../../../core/GameUtils';
import type { KV } from '../../../core/kv';
import { ItemRenderer, Rows } from '../../../engine';
import { ColorUtils, DialogView, type IconData, withSkin } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { HeroEvent } from '../../HeroEvent';
import { MAIN_ATTRIBUTES, type StrengthSnapshot, strengthNow } from '../strength';

/** An attribute before and after composing. */
export class HeroMergeResultItemRenderer extends withSkin(
  ItemRenderer<{ name: string; old: number; new: number }>,
  'HeroMergeResultItemSkin',
) {
  protected override dataChanged(): void {
    const { name, old, new: now } = this.data;
    this.labName.text = this.labName0.text = name;
    this.labValue.text = String(old);
    this.labValue2.text = String(now);
  }
}

/** Popup after composing: the general before and after. */
export class HeroMergeResultView extends withSkin(DialogView, 'HeroMergeResultSkin') {
  protected override readonly dialog = { shade: 'bg' };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.lab7952.text = App.tr(7952);
    this.tips.text = App.tr(1304);
    this.list.renderer = HeroMergeResultItemRenderer;
  }

  override open(id: number, power: number, stats: KV[]): void {
    super.open();
    const hero = App.UserData.hero.get(id);
    if (!hero) return;
    this.icon1.data = cellAt(hero, hero.sr - 1);
    this.icon2.data = cellAt(hero, hero.sr);
    const show = () => this.#compare({ power, stats }, strengthNow(id));
    // The new attributes may arrive after the reply.
    this.scope.on(HeroEvent.UPDATE_ATTRIBUTE, show);
    show();
  }

  #compare(before: StrengthSnapshot, now: StrengthSnapshot): void {
    this.labPower1.text = App.tr(1547, before.power);
    this.labPower2.text = App.tr(1547, now.power);
    this.list.rows = new Rows(
      MAIN_ATTRIBUTES.map(k => ({
        name: `${HeroConfig.getAttributeName(k)}:`,
        old: GameUtils.getVByK(before.stats, k),
        new: GameUtils.getVByK(now.stats, k),
      })),
    );
  }
}

function cellAt({ tid, lv }: Hero, star: number): IconData {
  return {
    itemData: HeroConfig.hero_base[tid]!,
    star,
    lv,
    textY: 114,
    popItemTips: false,
    isDeep: true,
    textColor: ColorUtils.getHexFlyColorByQuality(HeroConfig.getStarQuality(star)),
  };
}
