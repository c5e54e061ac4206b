import { App } from '../../../core/App';
import type { KV } from '../../../core/kv';
import { Log } from '../../../core/Log';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Image, TouchEvent } from '../../../engine';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { HeroEvent } from '../../HeroEvent';
import { type Before, MAIN, strengthNow } from '../strength';
import { type Change, type Marks, Rise, type RiseParts } from './rise';

/**
 * Celebrates a step of a general: himself, his new mark, and what he was before beside what he is now. A tap anywhere ends
 * it.
 */
export abstract class RiseResultView extends BaseUiView {
  declare bg: Image;
  #before: Before = { power: 0, stats: [] };
  #hero!: Hero;

  protected marks?(hero: Hero): Marks;
  /** What the step has brought beside numbers. */
  protected abstract talent(hero: Hero): string | undefined;
  protected light(_hero: Hero): string {
    return '';
  }
  /** Rows between his power and his attributes. */
  protected more(_hero: Hero): Change[] {
    return [];
  }
  /** Whether there was anything to compare with. */
  protected compares(_hero: Hero): boolean {
    return true;
  }
  protected celebrate(_hero: Hero): void {}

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
    const rise = new Rise(this.scope, this as unknown as RiseParts, {
      stand: HeroConfig.hero_base[hero.tid]?.stand ?? '',
      light: this.light(hero),
      marks: this.marks?.(hero),
      talent: this.talent(hero),
      changes: () => this.#changes,
    });
    this.celebrate(hero);
    // What he has become may be told after the step itself.
    this.scope.on(HeroEvent.UPDATE_ATTRIBUTE, rise.fillRows, rise);
  }

  // ---- rows --------------------------------------------------------------------------------------------------------

  get #changes(): Change[] {
    if (!this.compares(this.#hero)) return [];
    const { power, stats } = strengthNow(this.#hero.id);
    const value = (list: KV[], id: number) => list.find(({ k }) => k === id)?.v ?? 0;
    return [
      { name: App.tr(1559), old: this.#before.power, new: power },
      ...this.more(this.#hero),
      ...MAIN.map(k => ({
        name: HeroConfig.getAttributeName(k) ?? '',
        old: value(this.#before.stats, k),
        new: value(stats, k),
      })),
    ];
  }

  override hasShade(): boolean {
    return true;
  }

  override setShadeVisible(visible: boolean): void {
    this.bg.visible = visible;
  }
}
