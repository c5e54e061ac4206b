import { ActivityIds } from '../../../common/activity/ActivityConst';
import { ActivityUtil } from '../../../common/activity/ActivityUtil';
import { Activity, isFirstLoginToday } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { merged } from '../../../core/fields';
import { defineModule } from '../../../core/module';
import { Feature, platform } from '../../../start/platform';

export const [REAL_NAME, PHONE] = [0, 1] as const;
export type Verification = typeof REAL_NAME | typeof PHONE;

/** Rewards for verifying the real name and for binding a phone number. */
export const authentication = new Activity({
  id: ActivityIds.Authentication,
  field: 'authentication',
  ctrl: 10072,
  event: event('AUTHENTICATION_UPDATE'),
  data: {
    /** Verifications whose rewards have been claimed. */
    take: [] as Verification[],
    /** Verifications that the channel has confirmed since the login. Only the client sets them. */
    _auth: merged([0, 0], old => old),
  },
  red: ({ take, _auth }) => _auth.some((known, verification) => known && !take.includes(verification as Verification)),
  redUntilSeen: ({ _auth }) => isFirstLoginToday() && !_auth.some(Boolean),
  hide: ({ take, _auth }) =>
    !platform.checkFuncON(Feature.verificationReward) ||
    _auth.every((known, verification) => known && take.includes(verification as Verification)),
  requests: {
    authenticationGiftRewardReq: { type: 2175, body: (target: Verification) => ({ target }), lock: 'eachTap' },
  },
});

/** Called when the channel has confirmed a verification. */
export function confirm(...verifications: Verification[]): void {
  const { _auth } = authentication.data;
  for (const verification of verifications) _auth[verification] = 1;
  authentication.renew();
}

export default defineModule({
  channel: {
    realNameKnown() {
      // Channels that verify without a dialog unlock both rewards at once.
      if (ActivityUtil.activityCanOpen(ActivityIds.Authentication, false, false)) confirm(REAL_NAME, PHONE);
    },
  },
});
