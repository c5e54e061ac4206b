/** Ids of the server's rankings. */
export enum RankType {
  FightingPowerRank = 1,
  /** A ranking of legions. */
  UnionRank = 2,
  /** A ranking of players from several servers. */
  ExamRank = 3,
  Diffcultroad = 4,
  /** The arena. */
  PlayGames = 5,
  CampTrial = 6,
  Tomb = 7,
  TombAct = 8,
  SweepAct = 9,
  DelegateAct = 10,
  WuHuan = 11,
  UnioBoss_Member = 12,
  UnioBoss_Unio = 13,
  UnioBattle = 14,
  WayHero = 17,
  busineseAct = 18,
  BaZhenTu = 19,
  DragonBoat = 20,
  RedEnvelopGet = 21,
  RedEnvelopSend = 22,
  Klotski = 23,
  ActivityBoss = 24,
  Artiface = 25,
  TombCompetition = 26,
  WarriorSoul = 27,
  /** Total of the generals' stars. */
  StartCount = 28,
  HeroTool = 29,
  Central = 30,
  UnioBattleWin = 34,
  Unfold = 35,
  LaTombola = 36,
  /** Servers by their towns, and players by what they have contributed to them. */
  Glorl = 37,
  GlorlPerson = 38,
  HeroLv = 39,
  RICHMAN = 40,
  /** Total potential of the generals, and number of spirits. */
  HeroQn = 41,
  XlNum = 42,
  MookCake = 43,
  Act10123 = 44,
  PassHero = 45,
  /** The mirror duel. */
  Shadow = 46,
}
