import { heroes } from './heroes';

/** The generals as the game's tables know them. */
export const hero_base = Object.fromEntries(
  heroes.map(({ id, skin, name, country, quality }, index) => [
    id,
    {
      id,
      name,
      wakename: `神·${name}`,
      icon: `head_${name}_png`,
      country,
      quality,
      type: 2,
      star: quality,
      starmax: quality + 9,
      order: index + 1,
      vocation: 1 + (index % 5),
      skinid: skin,
      desc: `${['', '魏国', '蜀国', '吴国', '群雄'][country]}名将${name}。`,
    },
  ]),
);

export const hero_star = Object.fromEntries(
  Array.from({ length: 16 }, (_, star) => [
    star,
    {
      star,
      quality: Math.min(7, Math.max(1, star)),
      starnum: star > 5 ? star - 5 : star,
      levelmax: 60 + star * 20,
      rankmax: star,
    },
  ]),
);

export const hero_init = { wakeStar: { value: '11' }, standSize: { value: '1' }, modelSize: { value: '1.4' } };

export const fight_attribute = Object.fromEntries(
  (
    [
      [100, '攻击', 1, '6'],
      [200, '生命', 1, '0.5'],
      [300, '物防', 1, '4'],
      [400, '法防', 1, '4'],
      [101, '基础攻击', 1, '6'],
      [102, '攻击加成', 2, '0'],
      [103, '额外攻击', 1, '6'],
      [201, '基础生命', 1, '0.5'],
      [202, '生命加成', 2, '0'],
      [203, '额外生命', 1, '0.5'],
      [301, '基础物防', 1, '4'],
      [302, '物防加成', 2, '0'],
      [303, '额外物防', 1, '4'],
      [401, '基础法防', 1, '4'],
      [402, '法防加成', 2, '0'],
      [403, '额外法防', 1, '4'],
      [501, '暴击', 2, '1'],
      [502, '韧性', 2, '1'],
      [503, '暴击伤害', 2, '1'],
      [504, '暴伤减免', 2, '1'],
      [505, '命中', 2, '1'],
      [506, '闪避', 2, '1'],
      [507, '伤害加成', 2, '1'],
      [508, '伤害减免', 2, '1'],
    ] as const
  ).map(([id, name, type, index]) => [id, { id, name, type, index }]),
);

export const sound_init = {
  hangMusic: { value: 'Bgm_n1.mp3' },
  battleMusic: { value: 'Bgm_Battle1.mp3' },
  clickMusic: { value: 'Ui_Click1.mp3' },
  victoryMusic: { value: 'Event_Battle_Win.mp3' },
  failedMusic: { value: 'Event_Battle_Lose.mp3' },
};
