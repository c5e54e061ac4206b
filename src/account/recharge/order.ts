import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { LoginUtil } from '../../start/LoginUtil';
import { platform } from '../../start/platform';
import type { AccountReply } from '../../start/types';
import type { RechargeProduct } from './activity';

/** Data about a purchase for the account server and the channel. */
export type RechargeOrder = Record<string, string | number>;

/** Returns the data about a purchase, in the sequence that the server expects. Missing values are left out. */
export function orderOf({ pid, p, m, n, c, pm }: RechargeProduct): RechargeOrder {
  const { avatar, vipModel } = App.UserData;
  const { id, n: roleName, l: roleLevel, s: rolePower } = avatar.avatarInfo;
  const { uid, channel, lastServer } = LoginUtil.accountData;
  const { gameId, version, uuid } = GameData.gameCfg;
  const order = {
    uname: platform.sdkData.uname,
    gameId,
    productId: pid,
    uid,
    aid: id,
    roleName,
    roleLevel,
    money: p,
    scur: m,
    channel,
    serid: lastServer?.id,
    serName: lastServer?.ne,
    orderName: n,
    hasGold: avatar.gold,
    vipLevel: vipModel.getVipLv(),
    rolePower,
    version,
    idfa: uuid,
    cid: c,
    ts: String(Date.now()),
    exMoney: pm ?? '',
  };
  const known = Object.entries(order).filter(([, value]) => value !== undefined && value !== null);
  return Object.fromEntries(known) as RechargeOrder;
}

/** Sends an order to the account server. The reply contains its number, or an error in `s`. */
export const placeOrder = (order: RechargeOrder): Promise<AccountReply> =>
  new Promise(resolve => LoginUtil.httpEncryptRequest(GameData.gameCfg.createOrderURI, order, resolve));
