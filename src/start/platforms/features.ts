/** Ids of the features that channels switch on and off. `platform.checkFuncON()` returns whether one is on. */
export const Feature = {
  /** Testers' tools on the idle battlefield. */
  testersTools: 10000,
  payment: 10003,

  // ---- start screens -----------------------------------------------------------------------------------------------

  /** The game's own dialog with contact data. Without it, the button opens the channel's customer service. */
  serviceDialog: 10019,
  serviceQQ: 10024,
  serviceAccount: 10025,
  /** New players enter the game at once, without choosing a server. */
  oneTapStart: 10037,
  loadingBar: 10038,
  /** The agreement on the server choice, and the link that clears the cache. */
  agreement: 10040,
  fanPageButton: 10046,
  accountButton: 10047,
  /** Players may create any number of roles in a short time. */
  unlimitedRoles: 10050,
  /** Off if the installed app is too old for this client. */
  login: 10053,
  ageRating: 10054,

  // ---- rewards -----------------------------------------------------------------------------------------------------

  shareReward: 10004,
  followReward: 10005,
  verificationReward: 10018,
  /** Rewards for starting the game from the app's list of games, the favourites, or the home screen. */
  gamesListReward: 10007,
  favouritesReward: 10032,
  homeScreenReward: 10033,
  /** Parts of the window with the reward for following the channel's account. */
  followButton: 10022,
  followContact: 10023,
  followCopy: 10026,
  followClose: 10029,
  /** Dialogs of the channel that verify the real name and the phone number. */
  realNameDialog: 10016,
  phoneDialog: 10017,
  /** The channel verifies its players without such dialogs. */
  verifiesWithoutDialogs: 10036,
  /** Players need a payment account before they can withdraw the money of red packets. */
  paymentAccount: 10031,

  // ---- other features of the game ----------------------------------------------------------------------------------

  /** The player has not allowed the use of name and picture yet, so the game asks for permission. */
  askPermission: 10006,
  /** Contact page and feedback form of the game. Without them, those of the channel open. */
  contactPage: 10008,
  feedbackForm: 10039,
  /** The channel checks texts that players write. */
  textCheck: 10020,
  /** The channel draws pictures of the player's friends over the share window. */
  shareWithFriends: 10027,
  /** Layout for wide windows on desktops. */
  wideLayout: 10028,
  servicePage: 10030,
  changeAccount: 10034,
  changeServer: 10035,
  /** Links to shops: in general, and those of the arena, the treasure hunt, the state treasures and the city. */
  shops: 10041,
  arenaShop: 10042,
  huntShop: 10043,
  treasureShop: 10044,
  cityShop: 10045,
  giftCodes: 10048,
  /** Link from the sweep window to the privileges. */
  privilegesLink: 10049,
  /** Taps are blocked while an order is created. */
  orderOverlay: 10052,
  /** The service page links to pages of the channel. */
  channelPages: 10055,
  /** Entrance to the shop of the web portal. */
  portalShop: 10056,

  /** Nothing in this client depends on these two. Some channels still switch them off. */
  unused21: 10021,
  unused51: 10051,
} as const;
