import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { ask } from '../../../common/ask';
import { showGained } from '../../../common/gains';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { fieldAt, timeLeft } from '../../../core/fields';
import { type KV, pairs } from '../../../core/kv';
import { GENERALS_WINDOW } from '../../../core/views/screens';
import { DISMISSAL_JUMP, JumpUtils } from '../../../ui';
import { demoFight } from '../../framework/fight';

/** Draws with a higher chance for three generals. */
export const recommend = new Activity({
  id: ActivityIds.recommend,
  field: 'recommend',
  ctrl: 10042,
  jumps: { 4503: [] },
  event: event('HEROUP_LOTTERY'),
  data: {
    /** Number of free draws, and the time until the next one. */
    dailyFree: 0,
    fcd: timeLeft('ms'),
    /** Number of draws made, and how many more guarantee one of the three. */
    lotteryNum: 0,
    careNum: 100,
    /** Numbers of draws whose rewards have been claimed. */
    gradeReward: [] as number[],
    expend: fieldAt('heroUp.expend', 0),
    prices: fieldAt<KV[]>('heroUp.cost1', [], pairs),
    heroes: fieldAt<number[]>('heroUp.upIcon', [], text => pairs(text).map(({ k }) => k)),
    rewards: fieldAt<Record<string, KV>>('heroUp.reward', {}),
    tips: fieldAt('heroUp.tips', ''),
  },
  red: ({ dailyFree }) => dailyFree > 0,
  requests: {
    drawReq: {
      type: 2136,
      body: (num: number, expendId: number) => ({ num, expendId }),
      gains: false,
      refusals: { 368: askForRoom },
      record: (drawn: { reward: KV[] }) => drawn,
    },
    buyReq: { type: 2135, body: (num: number) => ({ num }) },
    giveReq: { type: 2134, body: (ex: number) => ({ ex }), lock: 'eachTap', gains: false, then: showGained },
    playLvReq: demoFight(2146),
  },
  /** Set when the player leaves to make room for generals, after which the screen opens again. */
  clientState: { needOpen: false },
});

/** Offers to make room after the server has refused a draw because the player has too many generals. */
function askForRoom(): void {
  ask(App.tr(5505), async () => {
    recommend.model.needOpen = true;
    await JumpUtils.jumpToView(DISMISSAL_JUMP);
    App.ViewMgr.getOpenView(GENERALS_WINDOW)?.setCloseBackFunc(() => void recommend.open());
  });
}
