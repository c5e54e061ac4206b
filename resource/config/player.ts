const LEVELS = 100;

/** What a level gives, and what it opens now or next. */
const OPENS: Record<number, [string, string]> = {
  5: ['聚贤阁', '1:0'],
  10: ['铁匠铺', '1:0'],
  15: ['比武场', '1:0'],
  20: ['神器', '1:0'],
  30: ['军团', '1:0'],
  40: ['战魂', '1:0'],
  45: ['战书', '2:50'],
  50: ['战符', '1:0'],
};

export const avatar_levelup = Object.fromEntries(
  Array.from({ length: LEVELS }, (_, index) => {
    const level = index + 1;
    const opens = OPENS[level];
    return [
      level,
      {
        exp: Math.round(100 * level ** 1.7),
        reward: `1:${20 + level};2:${level * 1000};30005:${1 + Math.floor(level / 20)}`,
        ...(opens && { icon: 'item_castle_png', desc: `${opens[0]}已开启，快去看看吧！`, showtype: opens[1] }),
      },
    ];
  }),
);

export const avatar_init = {
  nameChange: { value: '1:0;1:200;1:500' },
  nameMin: { value: '2' },
  nameMax: { value: '7' },
  teamlvMax: { value: String(LEVELS) },
  changeCoin: { value: '1.5' },
  efficacy: { value: '100' },
  interval: { value: '80' },
  questionMax: { value: '200' },
  titleMax: { value: '20' },
};

const HEADS = '刘备 曹操 孙权 吕布 关羽 诸葛亮 周瑜 貂蝉'.split(' ');

export const avatar_icon = Object.fromEntries(
  HEADS.map((name, index) => [
    1001 + index,
    { id: 1001 + index, name, icon: `head_${name}_png`, show: 1, quality: 3 + (index % 4), desc: name },
  ]),
);

export const avatar_exchange = { 1: { id: 1, icon: 'item_coin_png', item: '2:50000', price: '1:20', time: 5 } };
