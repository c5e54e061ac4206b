/** Screens that ask whom to show. */
export const openings = {
  30103: '30107, App.UserData.hero.hs[0].id, 1',
  30134: '20202',
  30135: '{ type: 1, key: 1, pos: 0 }, 5',
  30151: '1',
};
