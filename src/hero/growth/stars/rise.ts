import { App } from '../../../core/App';
import type { Scope } from '../../../core/scope';
import { clock, type Group, Image, type Label, type List, Rows } from '../../../engine';
import { breathe, Row, StringUtils, standFigure, turnRays, withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroUtils } from '../../HeroUtils';
import { talentAt } from '../talents';

/** Time from the start until the rays appear, and until the background of the rows does. */
const RAYS_DELAY_MS = 530;
const BACKGROUND_DELAY_MS = 860;
/** Time from the start until the first row appears, and the interval between rows. */
const FIRST_ROW_DELAY_MS = 990;
const ROW_INTERVAL_MS = 150;
/** A row slides down from `from`, in pixels. The rays grow from the scale `from`. */
const ROW_SLIDE = { from: -15, ms: 270 };
const RAYS_GROWTH = { from: 0.4, ms: 260 };

/** Animation of a new star or rank: it shrinks into place from the scale `from`, then flashes up to the scale `to`. */
const FALL = { delayMs: 330, from: 15, fadeInMs: 10, ms: 190 };
const FLARE = { to: 1.5, ms: 400 };

export interface ResultRow {
  name: string;
  old: string | number;
  new: string | number;
  /** Time since the row was due. A negative value delays the row by that many ms. */
  time: number;
}

export type Change = Omit<ResultRow, 'time'>;

/** A value before and after an upgrade. */
export class HeroDetailsStarUpResultItemRenderer extends withSkin(Row<ResultRow>, 'HeroDetailsStarUpResultItemSkin') {
  protected draw({ name, old, new: now, time }: ResultRow): void {
    this.labName.text = name;
    this.labValue.text = String(old);
    this.labValue2.text = String(now);
    const isDelayed = time < 0;
    Object.assign(this.g, { y: isDelayed ? ROW_SLIDE.from : 0, alpha: isDelayed ? 0 : 1 });
    if (isDelayed) this.scope.tween(this.g).wait(-time).to({ y: 0, alpha: 1 }, ROW_SLIDE.ms);
  }
}

/** Parts that the skins of all upgrade popups have. */
export interface RiseParts {
  gMold: Group;
  gStar: Group;
  labTips: Label;
  /** Background of `labTips`, the description of a new talent. */
  imgBg2: Image;
  /** Light and turning rays behind the general. */
  eff4: Image;
  eff5: Image;
  /** Contains `list`, the changed values. */
  group: Group;
  list: List;
  tips: Label;
}

/** Row of pictures for stars or ranks: `count` in all, the first `lit` of them reached. The last lit one is new. */
export interface Marks {
  count: number;
  lit: number;
  on: string;
  off: string;
  grey?: boolean;
}

export function starMarks(star: number): Marks {
  const { starnum = 0, staricon = '' } = HeroConfig.hero_star[star] ?? {};
  return { count: starnum, lit: starnum, on: staricon, off: staricon, grey: true };
}

export function starTalent(tid: number, star: number): string | undefined {
  const words = talentAt(HeroConfig.hero_base[tid]?.startalent, star);
  return words && App.tr(1588, StringUtils.NumberToChinese(star), words);
}

/** A general after an upgrade, and its effects. */
export interface UpgradeResult {
  /** The general's figure, and his light if he is awakened. */
  stand: number | string;
  light?: string;
  marks?: Marks | undefined;
  /** Description of the new talent. */
  talent?: string | undefined;
  changes: () => Change[];
}

/** Plays the animation after an upgrade: figure, new mark, and the values before and after. */
export class UpgradeAnimation {
  readonly #since = clock.now;

  constructor(
    private readonly scope: Scope,
    private readonly parts: RiseParts,
    private readonly step: UpgradeResult,
  ) {
    const { gMold, labTips, imgBg2, tips } = parts;
    const { stand, light = '', talent, marks } = step;
    standFigure(scope, gMold, stand, { scale: 2, light });
    labTips.text = talent ?? '';
    imgBg2.visible = Boolean(talent);
    tips.text = App.tr(1304);
    this.#showMarks(marks);
    this.fillRows();
    this.#play();
    scope.onEnd(() => {
      parts.list.rows = new Rows();
      parts.gStar.removeChildren();
    });
  }

  #play(): void {
    const { eff4, eff5, group, tips } = this.parts;
    for (const light of [eff4, eff5]) {
      Object.assign(light, { alpha: 0, scale: RAYS_GROWTH.from });
      this.scope.tween(light).wait(RAYS_DELAY_MS).to({ alpha: 1, scaleX: 1, scaleY: 1 }, RAYS_GROWTH.ms, 'sineInOut');
    }
    turnRays(this.scope, eff5);
    group.visible = tips.visible = false;
    this.scope.after(BACKGROUND_DELAY_MS, () => {
      group.visible = true;
    });
    this.scope.after(FIRST_ROW_DELAY_MS + ROW_INTERVAL_MS * this.step.changes().length, () => {
      tips.visible = true;
      breathe(this.scope, tips);
    });
  }

  // ---- marks -------------------------------------------------------------------------------------------------------

  #showMarks(marks?: Marks): void {
    const { gStar } = this.parts;
    gStar.removeChildren();
    if (!marks) return;
    const { lit, count, on, off, grey } = marks;
    HeroUtils.setImages2(gStar, lit - 1, count, on, off, grey);
    gStar.visible = false;
    this.scope.after(FALL.delayMs, () => {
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
    this.scope.tween(falling).to({ alpha: 0.5 }, FALL.fadeInMs).to({ alpha: 1, scaleX: 1, scaleY: 1 }, FALL.ms);
    const flare = Object.assign(mark(), { blend: 'add' });
    this.scope
      .tween(flare)
      .wait(FALL.ms)
      .to({ alpha: 1 }, FALL.fadeInMs)
      .to({ alpha: 0, scaleX: FLARE.to, scaleY: FLARE.to }, FLARE.ms)
      .call(() => flare.removeFromParent());
  }

  // ---- rows --------------------------------------------------------------------------------------------------------

  fillRows(): void {
    const { list } = this.parts;
    const passed = clock.now - this.#since;
    list.renderer = HeroDetailsStarUpResultItemRenderer;
    list.rows = new Rows(
      this.step
        .changes()
        .map((change, index) => ({ ...change, time: passed - FIRST_ROW_DELAY_MS - ROW_INTERVAL_MS * index })),
    );
  }
}
