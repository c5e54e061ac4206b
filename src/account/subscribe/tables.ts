import { byId, settings } from '../../../resource/config/_rows';

export const subscribe_init = settings({ switch: 1, displayLv: 10 });

const REMINDERS: [type: number, picture: string][] = [
  [100, 'dy_font_zhengzhan_png'],
  [302, 'dy_font_nongchang_png'],
  [400, 'dy_font_jishi_png'],
];

export const subscribe_subtype = byId(REMINDERS.map(([typeid, system]) => ({ id: typeid, typeid, system })));
export const subscribe_suboption = byId(
  REMINDERS.map(([subtype]) => ({ id: subtype, channelid: 1, subtype, moduleid: `template-${subtype}` })),
);
