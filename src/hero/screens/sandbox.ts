const page = 'App.UserData.hero.hs[0].id, 1';

/** Screens that need a general as an argument. */
export const viewArgs = {
  30103: `30107, ${page}`,
  30104: page,
  30107: page,
  30134: '20202',
  30135: '{ type: 1, key: 1, pos: 0 }, 5',
  30139: '{ quality: 6, value: 3, arr: [], callBack() {} }',
  30151: '1',
  30168: page,
  30171: page,
  31003: '{ str: App.tr(7925, 3, "神器精华"), callback() {} }, { k: 6, v: 3 }',
};
