import { numbered } from '../../../../resource/config/_rows';
import { grant, isNew, pairs } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { mailUnclaimed } from '../../../social/mail/sandbox';
import { onPayment, runsForever, serveActivity } from '../../sandbox';

const ID = 10_008;
/** Rewards of ten days. They repeat three times in a month. */
const TEN_DAYS = [
  '1:50',
  '2:80000',
  '30201:10',
  '30101:2',
  '1:80',
  '30202:5',
  '4:20000',
  '30204:1',
  '30102:1',
  '1:120',
];
const CONSECUTIVE_REWARDS = [
  '1:60',
  '30201:15',
  '30101:3',
  '2:150000',
  '30204:2',
  '1:150',
  '30203:2;1:500;30102:5;30205:20',
];

const calendar = numbered([...TEN_DAYS, ...TEN_DAYS, ...TEN_DAYS].map(pairs));
const consecutive = numbered(CONSECUTIVE_REWARDS.map(pairs));
const MONTH = Object.keys(calendar).length;

// Recharging unlocks a second reward today (`r`), unless both have been claimed (`s` is 2).
onPayment(ID, ({ s }) => (s === 2 ? {} : { r: 1 }));

export const answers = serveActivity(
  ID,
  player => ({
    // Rewards by day, and by the number of consecutive days.
    dr: calendar,
    cdr: consecutive,
    // How often today has been claimed, and whether recharging has unlocked the second reward.
    s: 0,
    r: 0,
    ...runsForever(),
    // Current day, and the rewards for consecutive days: how many have been earned, and how many claimed.
    ...(isNew(player) ? { d: 1, cd: 0, cdg: 0 } : { d: 13, cd: 4, cdg: 3 }),
  }),
  {
    2113({ d, s, r, cd }, _, player) {
      if (s > 1 || (s === 1 && !r)) return CONDITION_NOT_MET;
      const ob = grant(player, calendar[d]!);
      return s ? { s: 2, r: 0, ob } : { s: 1, cd: Math.min(cd + 1, CONSECUTIVE_REWARDS.length), ob };
    },
    2114: ({ cd, cdg }, _, player) =>
      cdg < cd ? { cdg: cdg + 1, ob: grant(player, consecutive[cdg + 1]!) } : CONDITION_NOT_MET,
  },
  // Runs on every new day. A missed day waits for its rewards, because clients show all earlier days as signed. A series
  // of consecutive days that is complete or interrupted starts again, and earned rewards arrive by mail.
  ({ d, s, r, cd, cdg }, player) => {
    if (s === 1 && r) mailUnclaimed(player, '签到', calendar[d]!);
    const isContinued = s > 0 && cdg < CONSECUTIVE_REWARDS.length;
    if (!isContinued) mailUnclaimed(player, '连签', pairs(CONSECUTIVE_REWARDS.slice(cdg, cd).join(';')));
    const today = s ? { d: (d % MONTH) + 1, r: 0 } : { d, r };
    return { ...today, s: 0, cd: isContinued ? cd : 0, cdg: isContinued ? cdg : 0 };
  },
);
