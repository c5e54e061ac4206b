import { App } from '../../../core/App';
import type { KV } from '../../../core/kv';
import { Log } from '../../../core/Log';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Image, TouchEvent } from '../../../engine';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { HeroEvent } from '../../HeroEvent';
import { MAIN_ATTRIBUTES, type StrengthSnapshot, strengthNow } from '../strength';
import { type Change, type Marks, type RiseParts, UpgradeAnimation } from './rise';

/** Base of the popups after an upgrade. Shows the general, his new star or rank, and the values before and after. */
export abstract class RiseResultView extends BaseUiView {
  declare bg: Image;
  #before: StrengthSnapshot = { power: 0, stats: [] };
  #hero!: Hero;

  /** Returns the row of pictures for the general's stars or ranks. */
  protected marks?(hero: Hero): Marks;
  /** Returns the description of the new talent, if there is one. */
  protected abstract talent(hero: Hero): string | undefined;
  /** Returns the name of an awakened general's glow, or an empty string. */
  protected light(_hero: Hero): string {
    return '';
  }
  /** Returns additional rows between combat power and attributes. */
  protected additionalRows(_hero: Hero): Change[] {
    return [];
  }
  /** Whether there are values from before the upgrade. Without them, no rows are shown. */
  protected hasOldValues(_hero: Hero): boolean {
    return true;
  }
  /** Shows the title and the parts that only this popup has. */
  protected showHeading(_hero: Hero): void {}

  override open(id?: number, power = 0, stats: KV[] = []): void {
    super.open();
    const hero = App.UserData.hero.get(id);
    this.setVisible(Boolean(hero));
    if (!hero) {
      Log.trace('HeroDetailsStarUpResultView: id 不能为空值');
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    this.#hero = hero;
    this.#before = { power, stats };
    this.scope.listen(this, TouchEvent.TAP, this.closeSelf, this);
    const rise = new UpgradeAnimation(this.scope, this as unknown as RiseParts, {
      stand: HeroConfig.hero_base[hero.tid]?.stand ?? '',
      light: this.light(hero),
      marks: this.marks?.(hero),
      talent: this.talent(hero),
      changes: () => this.#changes,
    });
    this.showHeading(hero);
    // The new attributes may arrive after the reply.
    this.scope.on(HeroEvent.UPDATE_ATTRIBUTE, rise.fillRows, rise);
  }

  // ---- rows --------------------------------------------------------------------------------------------------------

  get #changes(): Change[] {
    if (!this.hasOldValues(this.#hero)) return [];
    const { power, stats } = strengthNow(this.#hero.id);
    const value = (list: KV[], id: number) => list.find(({ k }) => k === id)?.v ?? 0;
    return [
      { name: App.tr(1559), old: this.#before.power, new: power },
      ...this.additionalRows(this.#hero),
      ...MAIN_ATTRIBUTES.map(k => ({
        name: HeroConfig.getAttributeName(k) ?? '',
        old: value(this.#before.stats, k),
        new: value(stats, k),
      })),
    ];
  }
}
