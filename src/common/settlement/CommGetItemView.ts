import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { type Display, type Group, type Image, type Label, TileLayout } from '../../engine';
import { withSkin } from '../../ui';
import { ExperienceAnimation, type ExpInfo } from './experience';
import { animateRings } from './lights';
import { type Award, GUIDE_STEPS, SettlementView } from './SettlementView';
import { type ScoreLine, showScore } from './scores';

/** The scores of a treasure hunt have the keys 0 to 2. */
type Options = Award['otherParams'] & { sort?: number } & Record<number, ScoreLine>;

/** Height of the icons without and with content below them. */
const TALL = 416;
const SHORT = 302;
const GOLD_FROM_RIGHT = 150;

const STATES = ['noexp', 'treasure'];

/** Gained items, and optionally the player's experience or three scores below them. */
export class CommGetItemView extends withSkin(SettlementView, 'CommGetItemSkin') {
  #experience!: ExperienceAnimation;

  protected parseArguments(
    state: string,
    rewards?: KV[],
    expInfo?: ExpInfo,
    flies?: boolean,
    callback?: Award['callback'],
    calltarget?: unknown,
    otherParams?: Options,
  ): Award {
    const sorted = otherParams?.sort !== 0;
    return { rewards, sorted, callback, calltarget, otherParams, flies, info: [state, expInfo, otherParams] };
  }

  protected override get holder(): Group {
    return this.scgp;
  }

  protected override makeLayout(): TileLayout {
    return Object.assign(new TileLayout(), {
      requestedColumnCount: 4,
      paddingLeft: 10,
      paddingRight: 10,
      horizontalGap: 34,
      verticalGap: 10,
    });
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.#experience = new ExperienceAnimation(this.expbar, this.lvlb);
  }

  protected override fill(): void {
    const [state, expInfo, options] = this.award.info;
    this.setState(state, expInfo, options);
    this.tweenAnimation();
  }

  setState(state: string, expInfo?: ExpInfo, options: Partial<Options> = {}): void {
    this.currentState = STATES.includes(state) ? state : 'exp';
    this.itemlb.text = App.tr(1306);
    this.scgp.height = state === 'noexp' ? TALL : SHORT;
    if (state === 'treasure') this.#showScores(options);
    else if (state !== 'noexp' && expInfo) this.#showExperience(expInfo);
  }

  #showScores(options: Partial<Options>): void {
    this.explb.text = App.tr(1715);
    for (const key of [0, 1, 2]) {
      const [score, arrow, change] = ['integral', 'arrowIntegral', 'diffIntegral'].map(
        part => (this as unknown as Record<string, Display>)[part + key],
      ) as [Label, Image, Label];
      const line = options[key];
      showScore(line ?? { integral: '', intFlag: 1 }, score, arrow, change);
      arrow.visible = change.visible = Boolean(Number(line?.diffInt ?? 0));
    }
  }

  #showExperience(info: ExpInfo): void {
    this.explb.text = App.tr(1307);
    this.expaddlb.text = App.tr(1305, info.addExp);
    this.#experience.start(info, this.scope);
  }

  setBarValue(gainedExp: number): void {
    this.#experience.setBarValue(gainedExp);
  }

  tweenAnimation(): void {
    const { floor1, floor2, floor3, floor4, floor5, floor6, floor7 } = this;
    animateRings([floor1, floor2, floor3, floor4, floor5, floor6, floor7], this.scope);
  }

  protected override resetWH(): void {
    this.commonList.resetWH(this.scgp.width, this.scgp.height);
  }

  protected override goldX(): number {
    return App.StageUtils.getWidth() - GOLD_FROM_RIGHT;
  }

  protected override clear(): void {
    super.clear();
    for (const label of [this.explb, this.expaddlb, this.itemlb]) label.text = '';
    this.#experience.clear();
  }

  override close(): void {
    super.close();
    // Continues the tutorial if it waits for this view to close.
    ui.notifyPopupClosed(GUIDE_STEPS);
  }
}
