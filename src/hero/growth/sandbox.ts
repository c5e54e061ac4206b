const hero = 'App.UserData.hero.hs[0].id';
const before = '52000, [{ k: 100, v: 4200 }, { k: 200, v: 61000 }, { k: 300, v: 1300 }, { k: 400, v: 1280 }]';
const strongest = 'App.UserData.hero.hs[0]';

/** Popups about the player's first general. */
export const viewArgs = {
  30108: hero,
  30109: `${strongest}.tid, 5, [${hero}], [], { type: 3, star: 5, count: 3, heroid: ${strongest}.tid }, false, 30104, ${hero}`,
  30110: `${hero}, ${before}`,
  30111: `${hero}, ${before}`,
  30174: `${hero}, ${before}`,
  30136: `${hero}, ${before}`,
  30131: `1, ${hero}`,
  30146: '0, []',
  30158: strongest,
  30160: hero,
  30161: strongest,
  30162: '0',
  30167: `1, ${hero}`,
  30169: hero,
  30170: hero,
};
