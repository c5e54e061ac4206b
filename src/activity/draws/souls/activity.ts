import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { fieldAt, timeLeft } from '../../../core/fields';
import { type KV, pairs } from '../../../core/kv';

/** Id of the shop that exchanges souls. */
const SHOP = 103;

export const isShopRed = (): boolean => Boolean(App.UserData.shop.getShopDataMsg(SHOP)?.red);

/** Draws for souls of war. */
export const warriorSoul = new Activity({
  id: ActivityIds.WarriorSoul,
  field: 'warriorSoul',
  ctrl: 10038,
  jumps: { 4501: [] },
  event: event('HERO_SOUL_UP_EXTRACTION'),
  data: {
    /** Number of free draws, and the time until the next one. */
    free: 0,
    fcd: timeLeft('ms'),
    /** How many more draws guarantee a soul, and a rare one. */
    overCount1: fieldAt('ora', 0),
    overCount2: fieldAt('spe', 0),
    /** After how many draws each of them is guaranteed at the latest. */
    smallCareTime: fieldAt('temp.sct', 0),
    careTime: fieldAt('temp.ct', 0),
    expend: fieldAt('temp.expend', 0),
    cost1: fieldAt<KV[]>('temp.cost1', [], pairs),
    /** Souls with a higher chance. */
    upItem: fieldAt<number[]>('temp.upItem', [], text => String(text).split(';').map(Number)),
    tips: fieldAt('temp.tips', ''),
  },
  red: ({ free }) => isShopRed() || free > 0,
  requests: {
    drawReq: { type: 2137, body: (type: number, expendId: number) => ({ type, expendId }), gains: false },
    BuydrawReq: { type: 2138, body: (type: number) => ({ type }) },
  },
});
