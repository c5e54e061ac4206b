const REWARDS = '[{ k: 1, v: 300 }, { k: 2, v: 52000 }, { k: 3, v: 800 }, { k: 30001, v: 5 }, { k: 30002, v: 12 }]';

const RULES = [
  '一、每日可挑战五次，次数于凌晨五点恢复。',
  '二、挑战胜利可获得<font color=#479000>铜币</font>与<font color=#479000>将魂</font>，首次通关另有奖励。',
  '三、上阵同国武将可获得阵容加成，加成随人数提高。',
].join('\\n');

export const viewArgs = {
  10801: `{ title: '玩法说明', describ: '${Array(9).fill(RULES).join('\\n')}' }`,
  10802: `{ str: '是否花费元宝立即完成探索？', showCk: true, expendInfo: { k: 1, v: 300 } }`,
  10804: '{ exp: 12000, advancedExp: 3600 }',
  10805: `'exp', ${REWARDS}, { lv: 62, curExp: 900, addExp: 5000 }`,
  10811: '...((App.UserData.avatar.avatarInfo.olds -= 12345), [])',
  10812: `[{ title: '招募规则', text: '${RULES}' }, { text: '${RULES}' }], ${REWARDS}.map(({ k, v }) => ({ itemData: GameData.config.item_resource[k] ?? GameData.config.item_base[k], count: v }))`,
  47200: `${REWARDS}, false, { lv: 62, curExp: 900, addExp: 5000 }`,
  47201: `${REWARDS}, false, [{ integral: '声望：1200', intFlag: 1, diffInt: 30 }, { integral: '幸运值：12', intFlag: -1, diffInt: 3 }]`,
  47202: `${REWARDS}, true`,
};
