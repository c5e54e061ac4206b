/** The general who wears a soul, a fate and his artifact. */
const WEARER = 'Object.values(App.UserData.hero.wearSouls)[0]';

/** Arguments of screens that need some, by view id. They are evaluated as code. */
export const viewArgs = {
  30118: 'App.UserData.hero.ss_[Object.keys(App.UserData.hero.wearSouls)[0]], 1',
  30121: '{ tid: App.UserData.hero.hs[0].pe[1], hid: App.UserData.hero.hs[0].id, pos: 1 }, 1',
  30139: '{ quality: 6, value: 3, arr: [], callBack() {} }',
  30163: `App.UserData.hero.get(${WEARER})?.pfy[1], 2, { id: 1, heroId: ${WEARER} }`,
  31001: `App.UserData.artifact.get(App.UserData.hero.get(${WEARER})?.paf), 1`,
  31002: WEARER,
  31003: '{ str: App.tr(7925, 3, "神器精华", 7600), callback() {} }, { k: 6, v: 3 }',
};
