import { App } from '../../core/App';
import type { KV } from '../../core/GameUtils';
import type { Display, Group, Image, Label } from '../../engine';
import type { SettlementIndianaSkin, SettlementNormalSkin, SettlementSweepSkin } from '../../skins.gen';
import { ExperienceWalk, type ExpInfo } from './experience';
import { type Award, SettlementView } from './SettlementView';

const GUIDE_CTRL = 10067;
const GUIDE_STEPS = [78, 131];

/** The tutorial may have waited for the gains to be seen. */
export const tellGuide = (): void => App.CtrlMgr.getCtrl(GUIDE_CTRL)?.checkSendClientGuide?.(GUIDE_STEPS);

type Callback = Award['callback'];
type Options = Award['otherParams'];

// ---- gains alone -----------------------------------------------------------------------------------------------------

const ROW = { height: 140, gap: 18, most: 447 };
/** Where title and icons begin, by the number of rows: few stand in the middle. */
const TOPS: Record<number, [title: number, icons: number]> = { 1: [320, 376], 2: [250, 316] };
const TOP_OF_MANY = [194, 250] as const;

/** What a screen has just granted. */
export class SettlementNormalView extends SettlementView {
  constructor() {
    super();
    this.skinName = 'SettlementNormalSkin';
    this.setResGp('release_settlement');
  }

  protected read(
    rewards?: KV[],
    sorted?: boolean,
    callback?: Callback,
    calltarget?: unknown,
    otherParams?: Options,
  ): Award {
    return { rewards, sorted, callback, calltarget, otherParams };
  }

  protected get holder(): Group {
    return this.listgp;
  }

  protected override fill(): void {
    this.desc2.text = App.tr(1306);
  }

  protected override resetWH(): void {
    const rows = Math.ceil(this.count / 4);
    this.listgp.height = Math.min(ROW.most, Math.max(0, ROW.height * rows + ROW.gap * (rows - 1)));
    [this.titlegp.top, this.listgp.top] = TOPS[rows] ?? TOP_OF_MANY;
    super.resetWH();
  }

  override close(): void {
    super.close();
    tellGuide();
  }
}

export interface SettlementNormalView extends SettlementNormalSkin {}

// ---- with experience -------------------------------------------------------------------------------------------------

const TOP_BAR = 20102;
const FROM_COUNTER = 75;

/** What a sweep has brought, and how far it took the player. */
export class SettlementSweepView extends SettlementView {
  #walk!: ExperienceWalk;

  constructor() {
    super();
    this.skinName = 'SettlementSweepSkin';
    this.setResGp('release_settlement');
  }

  protected read(
    rewards?: KV[],
    sorted?: boolean,
    info?: ExpInfo,
    callback?: Callback,
    calltarget?: unknown,
    otherParams?: Options,
  ): Award {
    return { rewards, sorted, info, callback, calltarget, otherParams, flies: true };
  }

  protected get holder(): Group {
    return this.listgp;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.#walk = new ExperienceWalk(this.expbar, this.lvlb);
  }

  protected override fill(): void {
    this.desc1.text = App.tr(1307);
    this.desc2.text = App.tr(1306);
    if (this.award.info) this.updateExp(this.award.info);
  }

  updateExp(info: ExpInfo): void {
    this.explb.text = App.tr(1305, info.addExp);
    this.#walk.start(info, this.scope);
  }

  setBarValue(step: number): void {
    this.#walk.setBarValue(step);
  }

  protected override goldX(): number | undefined {
    const counter: Display | undefined = App.ViewMgr.getOpenView<any>(TOP_BAR)?.getDamMoney;
    return counter && counter.localToStage(0, 0).x + FROM_COUNTER;
  }

  protected override clear(): void {
    super.clear();
    this.explb.text = '';
    this.#walk.clear();
  }
}

export interface SettlementSweepView extends SettlementSweepSkin {}

// ---- with scores -----------------------------------------------------------------------------------------------------

/** A score, and how it has changed. */
export interface ScoreLine {
  integral: string | number;
  /** 1 up, -1 down. */
  intFlag: number;
  diffInt?: string | number;
}

/** The picture points to the right; turned back by this it points up. */
const UP = -90;

export function showScore({ integral, intFlag, diffInt = '' }: ScoreLine, score: Label, arrow: Image, change: Label) {
  score.text = String(integral);
  arrow.rotation = UP * intFlag;
  change.text = String(diffInt);
}

/** What a treasure hunt has brought, with its score and the luck gained. */
export class SettlementIndianaView extends SettlementView {
  constructor() {
    super();
    this.skinName = 'SettlementIndianaSkin';
    this.setResGp('release_settlement');
  }

  protected read(
    rewards?: KV[],
    sorted?: boolean,
    info?: [ScoreLine, ScoreLine],
    callback?: Callback,
    calltarget?: unknown,
    otherParams?: Options,
  ): Award {
    return { rewards, sorted, info, callback, calltarget, otherParams };
  }

  protected get holder(): Group {
    return this.listgp;
  }

  protected override fill(): void {
    this.desc1.text = App.tr(1715);
    this.desc2.text = App.tr(1306);
    if (this.award.info) this.updateInfo(this.award.info);
  }

  updateInfo([score, luck]: [ScoreLine, ScoreLine]): void {
    showScore(score, this.ig, this.arrow1, this.upig);
    showScore(luck, this.lucky, this.arrow2, this.uplucky);
  }
}

export interface SettlementIndianaView extends SettlementIndianaSkin {}
