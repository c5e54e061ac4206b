import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('festivals', {
  id: 10_088,
  name: '聚宝金库',
  icon: 'hd_icon_bowl_金_png',
  describe: '存入期间，充值与消费元宝都会向金库存入元宝。\n领取期间，活跃度达到要求即可取出。',
});

export const i18n_local = texts(`
16301 金库已存<font color="#479000">{0}</font>/{1}元宝
16302 金库已满<font color="#479000">{0}/{1}</font>元宝
16303 存入剩余：<font color="#986232">{0}</font>
16304 金库尚有<font color="#479000">{0}</font>/{1}元宝
16305 金库元宝已取完（<font color="#AD1800">{0}</font>/{1}）
16306 领取剩余：<font color="#986232">{0}</font>
16307 每充值{0}元，存入{1}
16308 每消费{0}元宝，存入{1}
16309 存入期结束后，即可取出金库中的元宝
16310 活跃度达到要求，即可取出金库中的元宝
16311 金库说明
16312 可领取
16313 活跃度 {0}/{1}
16314 活跃度不足，暂不能领取
16315 <u>前往提升活跃度</u>
16316 领取
16317 金库已满，静待开启！
`);
