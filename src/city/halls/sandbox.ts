export const viewArgs = {
  44012: JSON.stringify([
    '帝都争霸',
    { 1: [{ k: 1, v: 500 }], '2-3': [{ k: 1, v: 300 }], '4-10': [{ k: 1, v: 100 }] },
  ]).slice(1, -1),
};
