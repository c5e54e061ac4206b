/** Arguments of a page in a general's details: his id, and the mode. */
const GENERAL_PAGE_ARGS = 'App.UserData.hero.hs[0].id, 1';

/** Arguments of screens that need some, by view id. They are evaluated as code. */
export const viewArgs = {
  30103: `30107, ${GENERAL_PAGE_ARGS}`,
  30104: GENERAL_PAGE_ARGS,
  30107: GENERAL_PAGE_ARGS,
  30134: '20202',
  30135: '{ type: 1, key: 1, pos: 0 }, 5',
  30151: '1',
  30168: GENERAL_PAGE_ARGS,
  30171: GENERAL_PAGE_ARGS,
};
