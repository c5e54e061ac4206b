/** Events that the client reports to its host. */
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
  SUBSCRIBE: 'subscribe',
  CREATEAUTHBUTTON: 'createAuthButton',
  LOGINERROR: 'loginError',
  SUBPAGE_LOAD: 'subPageLoad',
  SUBSCRIBE_MSG: 'subscribeMsg',
  REALNAME: 'realname',
  BINDPHONE: 'bindphone',
  OTHER_PLACE_LOGDIN: 'other_place_logdin',
  GOREALNAME: 'goRealname',
  CHATMONITOR: 'chatMonitor',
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
