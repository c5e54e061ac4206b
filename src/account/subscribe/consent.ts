import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { FireEventType } from '../../start/FireEventType';
import { LoginUtil } from '../../start/LoginUtil';
import { platform } from '../../start/platform';
import { SubscribeConfig } from './SubscribeConfig';
import { type Choice, SubscribeProxy } from './SubscribeProxy';

/** Creates a choice without any changes. */
export const choiceOf = (type: number): Choice => ({
  kestraUid: LoginUtil.accountData.uid.split('kestra_').at(-1)!,
  pkgCode: GameData.gameCfg.gameId,
  subId: SubscribeConfig.getTotalTake(type)?.id ?? -1,
});

/** Requests the player's consent through the host. If the host never replies, nothing is subscribed. */
export function askHost(type: number, onAnswer: (accepted: boolean, isPermanent: boolean) => void): void {
  const template = SubscribeConfig.getTotalTake(type)?.moduleid;
  void platform.fireEvent(FireEventType.SUBSCRIBE_MSG, [template], onAnswer);
}

/** Claims the one-time reward for a subscribed reminder, and asks the player to renew his consent. */
export function subscribeCheck(type: number): void {
  const { fst, subIds } = App.UserData.subscribe;
  const choice = choiceOf(type);
  const tooLow = Number(SubscribeConfig.setting('displayLv')) > App.UserData.avatar.level;
  if (tooLow || fst || !subIds.includes(choice.subId)) return;
  void SubscribeProxy.inst().subscribeFirstReq();
  askHost(type, (accepted, isPermanent) => {
    if (accepted) void SubscribeProxy.inst().subscribeResetReq({ ...choice, opt: 1, ...(isPermanent && { fore: 1 }) });
  });
}
