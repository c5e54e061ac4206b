import { ExperienceAnimation, type ExpInfo } from '../../common/settlement/experience';
import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import type { Group } from '../../engine';
import type { IconData } from '../../ui';
import type { FromView } from '../flow';
import type { FightReport } from '../report';
import { type FightAward, withEnding } from './FightEndView';
import { roll } from './numbers';

/** States of the skin that never show experience. */
const STATES_WITHOUT_EXPERIENCE = ['noexp', 'unioboss', 'unioDragon'];
/** Mark on the icons of a first clear's rewards. */
const FIRST_CLEAR = 3;
/** Height of the icon list with one row, and with more. */
const ONE_ROW = 140;
const SEVERAL_ROWS = 298;

interface ResultInfo {
  state: string;
  exp?: ExpInfo;
  /** Score after the fight, and before it. */
  score?: { afp: number; bfp: number };
  harm?: number;
}

/** The victory screen of all fights that have no screen of their own. */
export class FightCommItemView extends withEnding('FightCommItemSkin', { won: true }) {
  #experience!: ExperienceAnimation;
  #firstClear: readonly KV[] = [];

  protected override parseArguments(
    fr: FightReport,
    state: string,
    rewards?: KV[],
    fromView?: FromView,
    exp?: ExpInfo,
    callback?: () => void,
    calltarget?: unknown,
    score?: ResultInfo['score'],
    first: KV[] = [],
    harm?: number,
  ): FightAward {
    this.#firstClear = first;
    const info: ResultInfo = { state, exp, score, harm };
    return { fr, rewards, sorted: true, info, fromView, callback, calltarget, delaysClosedEvent: true };
  }

  protected override get holder(): Group {
    return this.scgp;
  }

  protected override cells(): IconData[] {
    return [...this.marked(this.#firstClear, FIRST_CLEAR), ...super.cells()];
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.#experience = new ExperienceAnimation(this.expbar, this.lvlb);
  }

  protected override fill(): void {
    super.fill();
    this.setState(this.award.info);
    this.scgp.height = this.count > 4 ? SEVERAL_ROWS : ONE_ROW;
  }

  setState({ state, exp, score, harm = 0 }: ResultInfo): void {
    this.currentState = STATES_WITHOUT_EXPERIENCE.includes(state) || !exp ? state : 'exp';
    if (state === 'unioboss') this.showHeading(this.itemlb, 1329, true);
    else this.showHeading(this.itemlb);
    if (state === 'unioboss' && score) {
      roll(this.scope, score.bfp, score.afp, value => {
        this.bossScore0.text = App.tr(1328, value);
      });
      this.bossScore1.text = String(score.afp - score.bfp);
    } else if (state === 'unioDragon') {
      this.explb.text = App.tr(4143);
      this.damageLb.textFlow = App.tr2(4144, harm);
    } else if (state !== 'noexp' && exp) {
      this.explb.text = App.tr(1307);
      this.expaddlb.text = App.tr(1305, exp.addExp);
      this.#experience.start(exp, this.scope);
    }
  }

  setBarValue(gainedExp: number): void {
    this.#experience.setBarValue(gainedExp);
  }

  protected override clear(): void {
    super.clear();
    for (const label of [this.explb, this.expaddlb, this.itemlb]) label.text = '';
    this.#experience.clear();
  }
}
