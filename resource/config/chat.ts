import { byId, settings } from './_rows';

export const chat_init = settings({
  quality: '1:6B5945;2:367607;3:068392;4:890B8A;5:B64F01;6:AD1800;7:D6368F',
  quality2: '1:FFFAF3;2:9BE05A;3:6FD8F0;4:E58CF0;5:FFB45A;6:FF7A66;7:FF9CCB',
  displayTime: 8,
  rollSpeed: 120,
  horn: '30106:1',
});

/** Faces that players put into their words: two characters between "@" signs. */
export const chat_emo_new = byId(
  '微笑 大笑 流泪 生气 惊讶 害羞 抱拳 敬酒 点赞 加油 胜利 再见'.split(' ').map((name, index) => ({
    id: index + 1,
    orid: index + 1,
    name_chi: name,
    imgname: `lt_img_bq${index + 1}_png`,
  })),
);
