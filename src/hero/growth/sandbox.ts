const firstHeroId = 'App.UserData.hero.hs[0].id';
/** Combat power and main attributes before an upgrade. */
const powerAndStats = '52000, [{ k: 100, v: 4200 }, { k: 200, v: 61000 }, { k: 300, v: 1300 }, { k: 400, v: 1280 }]';
const firstHero = 'App.UserData.hero.hs[0]';

/** Popups about the player's first general. */
export const viewArgs = {
  30108: firstHeroId,
  30109: `${firstHero}.tid, 5, [${firstHeroId}], [], { type: 3, star: 5, count: 3, heroid: ${firstHero}.tid }, false, 30104, ${firstHeroId}`,
  30110: `${firstHeroId}, ${powerAndStats}`,
  30111: `${firstHeroId}, ${powerAndStats}`,
  30174: `${firstHeroId}, ${powerAndStats}`,
  30136: `${firstHeroId}, ${powerAndStats}`,
  30131: `1, ${firstHeroId}`,
  30146: '0, []',
  30158: firstHero,
  30160: firstHeroId,
  30161: firstHero,
  30162: '0',
  30167: `1, ${firstHeroId}`,
  30169: firstHeroId,
  30170: firstHeroId,
};
