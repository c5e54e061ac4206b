import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('festivals', {
  id: 10_017,
  level: 37,
  name: '群雄集结',
  icon: 'hd_icon_曹操_集_png',
  describe: '活动期间达成三个目标，即可领取全部奖励。',
});

export const i18n_local = texts(`
4700 试看一战
4701 剩余时间：<font color="#FFE08A">{0}</font>
4702 前往
4703 领取
4704 达成以下目标，即得<font color="#AD1800">集结大礼</font>
4705 招募<font color="#AD1800">10</font>位武将
4706 任一武将升至<font color="#AD1800">五星</font>
4707 尚有目标未达成
4708 奖励已领取
4709 已领取
`);
