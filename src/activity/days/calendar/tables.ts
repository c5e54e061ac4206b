import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('tasks', {
  id: 10_102,
  level: 29,
  name: '七日征程',
  icon: 'hd_icon_qiandao_征_png',
  describe: '每日完成三项任务，可得当日大礼；<br/>错过的日子可购买礼包补签；七日全部完成另有重礼。',
});

export const i18n_local = texts(`
19500 剩余时间：<font color="#FFE08A">{0}</font>
19501 <font color="#AD1800">{0}</font>/{1}
19502 <font color="#479000">{0}</font>/{1}
19503 任务
19504 登录游戏
19505 消费{0}元宝
19506 充值{0}元
19507 完成当日全部任务可得
19508 领取
19510 未开启
19511 已错过
19512 补签
19513 已领取
19514 购买{0}元礼包，即可补签这一天的全部任务。是否购买？
19515 第{0}天
19516 <font color="#AD1800">补签</font>
19517 需购买{0}元礼包
`);
