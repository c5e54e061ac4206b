/** Events that the client reports to its host, and requests to it. */
export const FireEventType = {
  /** Reports the role. The argument tells why: another event of this list, such as `LEVELUP`. */
  UPDATEROLE: 'updateRole',
  CREATEROLE: 'createRole',
  ENTERGAME: 'enterGame',
  LEVELUP: 'levelUp',
  ENTERSERVER: 'enterServer',
  /** Opens the channel's customer service. */
  CONVERSATION: 'conversation',
  SHARE: 'share',
  CLEARCACHE: 'clearCache',
  /** Checks whether the player follows the channel's account. If not, some channels ask the player to do so. */
  SUBSCRIBE: 'subscribe',
  CREATEAUTHBUTTON: 'createAuthButton',
  LOGINERROR: 'loginError',
  SUBPAGE_LOAD: 'subPageLoad',
  /** Asks the player to accept the channel's messages about the game. */
  SUBSCRIBE_MSG: 'subscribeMsg',
  /** Opens the channel's dialog for the real name. */
  REALNAME: 'realname',
  BINDPHONE: 'bindphone',
  OTHER_PLACE_LOGDIN: 'other_place_logdin',
  /** Checks whether the channel has verified the player's real name. */
  GOREALNAME: 'goRealname',
  CHATMONITOR: 'chatMonitor',
  /** Checks whether the player has allowed the use of name and picture. */
  AUTHSTATE: 'authState',
  SHARETOFRIEND: 'shareToFriend',
  SHAREMESSAGETOFRIEND: 'shareMessageToFriend',
  CLOSE_SHAREMESSAGETOFRIEND: 'closeShareMessageToFriend',
  CHANGE_SHARETOFRIEND: 'changeShareToFriend',
  /** The start screen can show its pictures now, on iOS too. */
  ANDROID_BGIMG: 'androidBgImg',
  CONTENT_CHECK: 'contentCheck',
  INITREDBAGUSER: 'initRedbagUser',
  SETUSERCLOUDSTORAGE: 'setUserCloudStorage',
  LOGOUT: 'logOut',
  /** Opens the feedback form. */
  FEEK_BACK: 'feekBack',
  /** Opens the channel's fan page. */
  FB_JUMP: 'fbjump',
  ACCMANAGER: 'accmanager',
  /** Reports an event to the attribution service, by its token from `settings.ts`. */
  ADJUSTEVENT: 'adjustevent',
  /** Opens the shop of a web portal. */
  ORRIN_SHOP: 'orrinShop',
} as const;

export type FireEvent = (typeof FireEventType)[keyof typeof FireEventType];
