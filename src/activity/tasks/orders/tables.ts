import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('festivals', {
  id: 10_108,
  paid: true,
  name: '军令如山',
  icon: 'hd_icon_renwu_令_png',
  describe: '充值解锁军令，完成全部任务后领取奖励。',
});

export const i18n_local = texts(`
19509 前往
20000 剩余时间：<font color="#986232">{0}</font>
20001 充值{0}元解锁
20003 领取{0}元礼
20004 已领取
20006 {0}元军令
`);
