/** Constants that the screens of the generals share. */
export const HeroConst = {
  // Modes of the details screen: one of the player's generals, the gallery, another player's general, a type from the
  // tables, an NPC, previews of stars and degrees, and pages of gear. `WuHun` are war souls.
  Details: 1,
  Illustrated: 2,
  HeroShare: 3,
  HeroShow: 4,
  HeroNpcShow: 5,
  HeroStarPre: 6,
  Symbol: 7,
  WuHun: 8,
  Book: 9,
  Fate: 10,
  HeroDegree: 11,

  // Ways to strengthen a general.
  Upgrade: 1,
  Uprank: 2,
  Upstar: 3,

  // Modes of a gear popup: preview, worn by a general, in the bag, lent by the boundary.
  PREVIEW: 0,
  DETAILS: 1,
  BAG: 2,
  SHARE: 4,

  // Countries.
  ALL: 0,
  WEI: 1,
  SHU: 2,
  WU: 3,
  QUN: 4,

  // Which generals a star consumes: copies, any from the same country, any at all, or the one that the tables name.
  Equals: 1,
  ContryAny: 2,
  Any: 3,
  Given: 4,

  /** Event with which a picker returns the chosen generals. */
  Selected: 'selected',
} as const;

/** Ids of attributes. A final value is base × (1 + add) + extra. */
export const Attrib = {
  ATK: 100,
  HP: 200,
  PHY_DEF: 300,
  MAG_DEF: 400,

  BASE_ATK: 101,
  BASE_HP: 201,
  BASE_PHY_DEF: 301,
  BASE_MAG_DEF: 401,

  ATK_ADD: 102,
  HP_ADD: 202,
  PHY_DEF_ADD: 302,
  MAG_DEF_ADD: 402,

  EXTRA_ATK: 103,
  EXTRA_HP: 203,
  EXTRA_PHY_DEF: 303,
  EXTRA_MAG_DEF: 403,

  CRIT_RATIO: 501,
  TENA_RATIO: 502,
  CRIT_DMG_ADD: 503,
  CRIT_DMG_REDUCE: 504,
  HIT_RATIO: 505,
  DODGE_RATIO: 506,
  DMG_ADD: 507,
  DMG_REDUCE: 508,
  PVP_DMG_ADD: 509,
  PVP_DMG_REDUCE: 510,
  TREATED_ADD: 511,

  BASE_CRIT_DMG_ADD: 600,
  BASE_TREAT_RATIO: 601,
  INIT_ANGER: 602,
} as const;
