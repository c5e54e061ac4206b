import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

const RULES = '新版本期间完成任务即可领取奖励；任务到时即关闭。';

export const activity_base = tabsAt(
  'tasks',
  {
    id: 10_064,
    level: 14,
    name: '新章任务',
    icon: 'hd_icon_scroll_章_png',
    describe: RULES,
    otherparam: 'com_img_inset_png;com_img_row_png',
  },
  { id: 10_084, level: 20, name: '新章挑战', icon: 'hd_icon_sword_挑_png', describe: RULES },
);

export const i18n_local = texts('12702 剩余{0}');
