import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_062,
  level: 1,
  name: '红包雨',
  icon: 'hd_icon_redpacket_雨_png',
  scene: 'lanterns_street_redpacket_刘备',
  /** How many envelopes a player may open. */
  otherparam: '30',
  describe:
    '活动期间，全服主公充值即可发出红包，红包会飘落在所有在线主公的屏幕上。<br/>点击飘落的红包，拆开即得奖励；手慢则无。<br/>每位主公最多可拆三十个红包。',
});

export const i18n_local = texts(`
12800 拆红包
12801 关闭
12802 {0}给您发了一个红包
12803 去充值
12804 红包从天而降
12805 剩余时间：{0}
12806 名次
12807 主公
12808 抢到
12809 获得元宝
12810 我的排名：{0}
12811 发出红包：{0}
12812 发出元宝：{0}
12813 发出
12814 发出元宝
12815 抢红包
12816 发红包
12817 虚位以待
12818 未上榜
12819 抢到红包：{0}
12820 获得元宝：{0}
12821 战力：{0}
12822 已放入行囊
12823 手慢了，红包已被抢光
12824 您抢到的红包已达上限
12825 天降红包
12826 红包排行
`);
