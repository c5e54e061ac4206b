import { App } from '../../core/App';
import type { KV } from '../../core/GameUtils';
import { Log } from '../../core/Log';
import { BaseUiView } from '../../core/views/BaseUiView';
import { clock, type Group, Image, type Label, type List, Rows, TouchEvent } from '../../engine';
import { Row, standFigure, wearing } from '../../ui';
import type { Hero } from '../Hero';
import { HeroConfig } from '../HeroConfig';
import { HeroEvent } from '../HeroEvent';
import { HeroUtils } from '../HeroUtils';
import { type Before, MAIN, strengthNow } from './strength';

/** The burst of light, and the ground of the rows after it. */
const BURST_MS = 530;
const GROUND_MS = 860;
/** When the first row comes, and how long after it each of the others. */
const ROWS_MS = 990;
const ROW_MS = 150;
const SLIDE = { from: -15, ms: 270 };
const BURST = { from: 0.4, ms: 260 };
const PULSE_MS = 800;

/** A new star or rank falls into its place, and flares up there. */
const FALL = { after: 330, from: 15, half: 10, ms: 190 };
const FLARE = { to: 1.5, ms: 400 };

export interface ResultRow {
  name: string;
  old: string | number;
  new: string | number;
  /** Below zero, it comes so many ms later; else it stands there already. */
  time: number;
}

export type Change = Omit<ResultRow, 'time'>;

/** A value before and after a step. */
export class HeroDetailsStarUpResultItemRenderer extends wearing(Row<ResultRow>, 'HeroDetailsStarUpResultItemSkin') {
  protected draw({ name, old, new: now, time }: ResultRow): void {
    this.labName.text = name;
    this.labValue.text = String(old);
    this.labValue2.text = String(now);
    const late = time < 0;
    Object.assign(this.g, { y: late ? SLIDE.from : 0, alpha: late ? 0 : 1 });
    if (late) this.scope.tween(this.g).wait(-time).to({ y: 0, alpha: 1 }, SLIDE.ms);
  }
}

/** What the popups after a step have in common. */
export interface RiseParts {
  gMold: Group;
  gStar: Group;
  labTips: Label;
  imgBg2: Image;
  eff4: Image;
  eff5: Image;
  group: Group;
  list: List;
  tips: Label;
}

/** Marks that show how far somebody is. The last of those that are lit has just come. */
export interface Marks {
  count: number;
  lit: number;
  on: string;
  off: string;
  grey?: boolean;
}

/**
 * Celebrates a step of a general: himself, his new mark, and what he was before beside what he is now. A tap anywhere ends
 * it.
 */
export abstract class RiseResultView extends BaseUiView {
  declare bg: Image;
  #before: Before = { power: 0, stats: [] };
  #hero!: Hero;
  #since = 0;

  get #parts(): RiseParts {
    return this as unknown as RiseParts;
  }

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
    this.visible = Boolean(hero);
    if (!hero) {
      Log.trace('HeroDetailsStarUpResultView: id 不能为空值');
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    this.#hero = hero;
    this.#before = { power, stats };
    this.#since = clock.now;
    this.scope.listen(this, TouchEvent.TAP, this.closeSelf, this);
    // What he has become may be told after the step itself.
    this.scope.on(HeroEvent.UPDATE_ATTRIBUTE, this.#fillRows, this);
    this.#show();
  }

  #show(): void {
    const { gMold, labTips, imgBg2, tips } = this.#parts;
    const hero = this.#hero;
    standFigure(this.scope, gMold, HeroConfig.hero_base[hero.tid]!.stand, { scale: 2, light: this.light(hero) });
    const talent = this.talent(hero);
    labTips.text = talent ?? '';
    imgBg2.visible = Boolean(talent);
    tips.text = App.tr(1304);
    this.celebrate(hero);
    this.#showMarks(this.marks?.(hero));
    this.#fillRows();
    this.#play();
  }

  #play(): void {
    const { eff4, eff5, group, tips } = this.#parts;
    for (const light of [eff4, eff5]) {
      Object.assign(light, { alpha: 0, scale: BURST.from });
      this.scope.tween(light).wait(BURST_MS).to({ alpha: 1, scaleX: 1, scaleY: 1 }, BURST.ms, 'sineInOut');
    }
    this.scope.tween(eff5, { loop: true }).to({ rotation: 360 }, 24_000).set({ rotation: 0 });
    group.visible = tips.visible = false;
    this.scope.after(GROUND_MS, () => {
      group.visible = true;
    });
    this.scope.after(ROWS_MS + ROW_MS * this.#changes.length, () => {
      tips.visible = true;
      this.scope.tween(tips, { loop: true }).to({ alpha: 0.4 }, PULSE_MS).to({ alpha: 1 }, PULSE_MS);
    });
  }

  // ---- marks -------------------------------------------------------------------------------------------------------

  #showMarks(marks?: Marks): void {
    const { gStar } = this.#parts;
    gStar.removeChildren();
    if (!marks) return;
    const { lit, count, on, off, grey } = marks;
    HeroUtils.setImages2(gStar, lit - 1, count, on, off, grey);
    gStar.visible = false;
    this.scope.after(FALL.after, () => {
      gStar.visible = true;
      const place = gStar.getChildAt(lit - 1);
      if (place) this.#drop(gStar, on, place.x + place.width / 2, place.y + place.height / 2);
    });
  }

  #drop(row: Group, source: string, x: number, y: number): void {
    const mark = () => {
      const image = Object.assign(new Image(source), { includeInLayout: false, alpha: 0, x, y });
      image.anchorOffsetX = image.width / 2;
      image.anchorOffsetY = image.height / 2;
      return row.addChild(image);
    };
    const falling = Object.assign(mark(), { scale: FALL.from });
    this.scope.tween(falling).to({ alpha: 0.5 }, FALL.half).to({ alpha: 1, scaleX: 1, scaleY: 1 }, FALL.ms);
    const flare = Object.assign(mark(), { blend: 'add' });
    this.scope
      .tween(flare)
      .wait(FALL.ms)
      .to({ alpha: 1 }, FALL.half)
      .to({ alpha: 0, scaleX: FLARE.to, scaleY: FLARE.to }, FLARE.ms)
      .call(() => flare.removeFromParent());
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

  #fillRows(): void {
    const { list } = this.#parts;
    const passed = clock.now - this.#since;
    list.renderer = HeroDetailsStarUpResultItemRenderer;
    list.rows = new Rows(
      this.#changes.map((change, index) => ({ ...change, time: passed - ROWS_MS - ROW_MS * index })),
    );
  }

  override close(): void {
    this.#parts.list.rows = new Rows();
    this.#parts.gStar.removeChildren();
    super.close();
  }

  override hasShade(): boolean {
    return true;
  }

  override setShadeVisible(visible: boolean): void {
    this.bg.visible = visible;
  }
}
