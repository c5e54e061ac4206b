// Order in which a login starts the parts of the modules. It must not change, because later modules read data of
// earlier ones. Entries without a module are skipped.

const words = (text: string): string[] => text.trim().split(/\s+/);

/** Configuration classes, initialised once. */
export const CONFIG_ORDER = words(`
  AvatarConfig CreateConfig ActivityConfig VipConfig BattleConfig ChatNewConfig TipsConfig IdleConfig BagConfig
  ItemConfig DropConfig HeroConfig JuXianGeConfig GuoQiConfig TreasureConfig MailConfig ArtifactConfig UnioConfig
  ExpeditionConfig FriendConfig RankConfig ShopConfig TaskSystemConfig HeroToolConfig UnioBossConfig GuideConfig
  SubscribeConfig BookConfig StudyConfig TotemConfig DragonBoatConfig HeroFateConfig SymbolConfig FarmConfig
  BoundaryConfig RichManConfig PlayOpenConfig FateDoorConfig Act10121Config Act10126Config
`);

/** Ids of the controllers, created once. */
export const CTRL_ORDER = words(`
  10003 10004 10006 10001 10002 10007 10009 10008 10005 10010 10011 10013 10012 10014 10015 10017 10016 10018 10019
  10020 10021 10022 10023 10032 10024 10027 10028 10029 10030 10031 10033 10034 10035 10036 10038 10037 10040 10039
  10041 10042 10043 10044 10045 10046 10047 10048 10049 10050 10051 10052 10053 10054 10056 10057 10059 10060 10058
  10061 10082 10062 10063 10064 10065 10066 10067 10068 10069 10070 10071 10072 10073 10074 10075 10076 10077 10078
  10079 10080 10081 10083 10084 10085 10086 10087 10088 10090 10091 10092 10093 10094 10098 10055 10089 10095 10096
  10097 10099 10100 10101 10102 10103 10104 10105 10106 10108 10109 10110 10111 10107 10112 10113 10114 10115 10116
  10117 10123 10118 10119 10120 10121 10122 10127 10124 10125 10126 10129 10128 10131 10130 10134 10132 10133 10135
  10137 10138 10136 10140 10141 10142 10143 10144 10145 10146 10147 10148 10149 10153 10152 10150 10154 10155 10156
  10157 10158 10159 10160 10161 10162 10163 10164 10165
`).map(Number);

/** Models by their field in `UserData`, created at every login. */
export const MODEL_ORDER = words(`
  avatar battle chatnew activity bag idle recharge hero treasure juxiange jiJin leichong tequan dailyGift mail guoqi
  sevenday artifact friend farm unio dragon rank shop monthGift weekGift exam monthCard SevenGoal delegate signDaily
  tournament vipModel diffcult task firstCharge heroesActivity warriorSoul contest triggerGift guoqiLimitModel
  wuheng corps recommend gifyToday campTrial tomb activityGift zhanling marketBuy subscribeGift registerThree
  registerFive registerSeven ReserveDay continuityRecharge heroTool tombAct themeTask themeTask2 unioBoss unioBattle
  activityDrop delegateAct sweepAct wuhuanAct guide storeBuy befall authorize authentication shareGift monthlyFund
  rebate rebate2 changbanpo busineseact subscribe kingbattle lvgift zovoGift zovoMs recruitGift bazhentu addMini
  zovoMsTwo zovoGiftTwo book newHeroCome zongziMake study playOpen SpecialLimit totem onermb newSystemOpen bookUp
  dragonBoat klotski klotskPlaneData redEnvelop swornBrother versiontask versiontask2 dailyrecharge activityBoss bookStore
  competition centralPlains weekend NewHeroStore NewHeroStore2 heroStarUp premiumRebate match csRankGuoQi
  csRankTotems theSilkRoad wareUp unfold laTombola symbol doubleDrop abstractsymbol newBookStore giftsForConsumption
  record glory openRecharge coffers crazyshop boundary richman act10091 act10090 rebate10096 mopBack act10094
  act10095 rebelInvade fatedoor pavilion heroChallenge redpacket act10098 act10099 act10102 act10104 act10101
  act10103 jigsaw zerobuy frontGift act10108 mergecharge act10110 rebateMerge mergeweal act10112 act10114 qqCollect
  act10116 usualRecharge singleRecharge act10119 heroSoulCatalog heroPeerless territory act10120 act10121 enterAreas
  act10122 act10123 passhero officer shadow act10124 act10125 act10126 act10127 Rebate10128 unioDragon legionSkill
`);

/** Message types of the player's record and the battle data. They load first, one after the other. */
export const FIRST_LOADS = [2001, 2455];

/** Message types of all other login requests, which are sent together. */
export const LOAD_ORDER = words(`
  3150 2092 2950 5200 2850 2127 2101 2401 3904 2600 2500 2630 2650 2750 2700 2620 5351 2900 2800 5322 5501 4000 5551
  4050 3000 3050 5881 2013 5621 3100 5641 5601 5410 5301 5672 5701 5731 5737 5741 5761 5751 5771 5841 5801 5811 5871
  5861 6021 6001 6051 6071 5464 6081 6501 6521 6531 6541 6551 6561 6571
`).map(Number);

/** Message types that are sent with the others, but not awaited. */
export const UNAWAITED_LOADS = [5641];
