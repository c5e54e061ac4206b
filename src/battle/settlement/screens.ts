import { withExperience } from '../../common/settlement/withExperience';
import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import type { Group } from '../../engine';
import { HeroUtils } from '../../hero/HeroUtils';
import type { FromView } from '../flow';
import type { FightReport } from '../report';
import { type FightAward, withEnding } from './FightEndView';
import { type ArenaRecord, type BossRecord, setResultText, showArena, showBoss, showChange, showHarm } from './lines';
import { roll } from './numbers';

/** Settlement screens, numbered like their skins. `ends.ts` says which fights open them. */

/** Fight type of the hunt for a boss. */
const BOSS_HUNT = 32;
/** Number of stars of a rating, and their picture. */
const STARS = 3;
const STAR = 'com_img_zxgxing_png';

const Win1 = withEnding('SettlementFightWin1Skin', { won: true, flies: true });

/** Shows how the player's experience grows. */
export class SettlementFightWin1View extends withExperience(Win1) {
  protected override fill(): void {
    super.fill();
    this.gExp.visible = this.gExp.includeInLayout = this.award.info !== undefined;
  }
}

export class SettlementFightWin2View extends withEnding('SettlementFightWin2Skin', {
  won: true,
  words: { desc1: 3213 },
  fillDetails(view, record?: ArenaRecord) {
    view.arrow1.visible = view.arrow2.visible = record !== undefined;
    if (!record) return;
    showArena(view, record);
    showChange(view.arrow1, view.upig, record.diffInt, record.intFlag === 1);
    showChange(view.arrow2, view.uprank, record.diffRank, record.rankFlag === 1);
  },
}) {}

export class SettlementFightWin3View extends withEnding('SettlementFightWin3Skin', { won: true }) {}

export class SettlementFightWin4View extends withEnding('SettlementFightWin4Skin', {
  won: true,
  args: 'text',
  fillDetails: (view, words) => setResultText(view.resultTxt, words),
}) {}

export class SettlementFightWin5View extends withEnding('SettlementFightWin5Skin', {
  won: true,
  words: { desc1: 3214 },
  /** `afp` is the score after the fight, `bfp` the one before it. */
  fillDetails(view, { afp, bfp }: { afp?: number; bfp?: number } = {}) {
    view.ig.text = view.upig.text = '';
    if (afp === undefined) return;
    roll(view.scope, bfp ?? afp, afp, value => {
      view.ig.text = App.tr(1328, value);
    });
    view.upig.text = String(afp - (bfp ?? afp));
  },
}) {}

export class SettlementFightWin6View extends withEnding('SettlementFightWin6Skin', {
  won: true,
  words: { desc1: 3215 },
  fillDetails(view, harm = 0) {
    roll(view.scope, 0, Number(harm), value => {
      view.harmlb.textFlow = App.tr2(4144, value);
    });
  },
}) {}

export class SettlementFightWin7View extends withEnding('SettlementFightWin7Skin', {
  won: true,
  words: { desc1: 14125, labAct10124: 22322 },
  passesInfoToReplay: true,
  fillDetails(view, record: BossRecord | undefined, type) {
    view.labAct10124.visible = view.labAct10124.includeInLayout = type === BOSS_HUNT;
    showBoss(view, record);
  },
}) {}

export class SettlementFightWin8View extends withEnding('SettlementFightWin8Skin', {
  won: true,
  fillDetails: (view, words) => setResultText(view.resultTxt, words),
}) {}

export class SettlementFightWin9View extends withEnding('SettlementFightWin9Skin', {
  won: true,
  words: { desc1: 18545 },
  fillDetails(view, record?: BossRecord) {
    if (record) showHarm(view, record, record.startHarm ?? 0);
  },
}) {}

export class SettlementFightFail1View extends withEnding('SettlementFightFail1Skin', {
  won: false,
  words: { desc1: 3213 },
  fillDetails(view, record?: ArenaRecord) {
    if (record) showArena(view, record);
  },
}) {}

export class SettlementFightFail2View extends withEnding('SettlementFightFail2Skin', {
  won: false,
  args: 'text',
  fillDetails: (view, words) => setResultText(view.resultTxt, words),
}) {}

export class SettlementFightFail4View extends withEnding('SettlementFightFail4Skin', {
  won: false,
  words: { desc1: 14125 },
  passesInfoToReplay: true,
  fillDetails: (view, record?: BossRecord) => showBoss(view, record),
}) {}

export class SettlementFightFail5View extends withEnding('SettlementFightFail5Skin', { won: false }) {}

/** For stages that are rated with stars. */
export class PavilionFightWinView extends withEnding('PavilionFightWinSkin', {
  won: true,
  words: { desc1: 19222, desc2: 19223, lbGet: 19224 },
  fillDetails(view, { sr = 0 }: { sr?: number } = {}) {
    HeroUtils.setImages2(view.grpStar, sr, STARS, STAR, STAR, true);
  },
}) {
  protected override fill(): void {
    super.fill();
    this.lbGet.visible = this.lbGet.includeInLayout = !this.rewards.length;
  }
}

/** Points before and after a fight (`bp`, `ap`), and the ranks (`br`, `ar`). */
interface LadderRecord {
  bp: number;
  ap: number;
  br: number;
  ar: number;
}

/** For victories and defeats on a ladder. */
export class MatchResulfView extends withEnding('MatchResulfSkin', {
  won: true,
  returnsBeforeReplay: true,
  words: { lbStr0: 15642, lbStr1: 15643 },
  fillDetails(view, [, record]: [state: string, record?: LadderRecord]) {
    if (!record) return;
    const { bp, ap, br, ar } = record;
    view.lbPoints.textFlow = App.tr2(15618, ap);
    view.lbPlace.textFlow = App.tr2(15619, ar);
    showChange(view.arrow1, view.upPoints, Math.abs(ap - bp), ap > bp);
    // A lower rank is better.
    showChange(view.arrow2, view.upPlace, Math.abs(ar - br), ar < br);
  },
}) {
  protected override parseArguments(
    fr: FightReport,
    state: string,
    record?: LadderRecord,
    rewards?: KV[],
    fromView?: FromView,
    _?: unknown,
    callback?: () => void,
    calltarget?: unknown,
  ): FightAward {
    const otherParams = { isShow: 0 };
    return { fr, rewards, sorted: true, info: [state, record], fromView, callback, calltarget, otherParams };
  }

  protected override fill(): void {
    super.fill();
    this.tips.text = App.tr(15620);
  }

  protected override get won(): boolean {
    return this.award.info[0] === 'success';
  }

  protected override get holder(): Group {
    return this.scgp;
  }
}
