/** Arguments that show as many parts of the item popups as possible. */
export const viewArgs = {
  10809: 'GameData.config.item_base[30201]',
  10810: '[30201, 30101, 30207, 40501, 20201, 60004, 2, 1, 30012].map((k, v) => ({ k, v: v * 3 + 1 }))',
  10813: 'GameData.config.item_base[30022], undefined, undefined, true',
  30132: '30203',
  30711: '"pool", 70001, 35, 2',
  41301: '2, GameData.config.item_base[30002], 6',
};
