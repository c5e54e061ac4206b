import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, isFirstLoginToday } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { platform } from '../../../start/platform';
import { hasPermission } from '../hostButton';

/** A reward for allowing the game to use the player's name and picture. */
export const authorize = new Activity({
  id: ActivityIds.Authorize,
  field: 'authorize',
  ctrl: 10071,
  event: event('AUTHORIZE_UPDATE'),
  data: { take: false as boolean | number },
  red: ({ take }) => !take && hasPermission(),
  redUntilSeen: () => isFirstLoginToday() && !hasPermission(),
  hide: ({ take }) => Boolean(take) || !platform.isOpenAuthorization(),
  requests: { authorizeGiftRewardReq: { type: 2173, body: () => ({}) } },
});
