import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';
import { levelOf } from '../../../../resource/config/unlock';

export const activity_base = tabsAt('festivals', {
  id: 10_089,
  level: levelOf('装备锻造'),
  name: '疯狂购物',
  icon: 'hd_icon_stall_png',
  describe: '挑选心仪的商品放入购物车，结算时全部享受折扣。',
});

export const i18n_local = texts(`
16400 活动剩余：<font color="#986232">{0}</font>
16401 购物车还是空的，先挑几件商品吧
16402 疯狂购物
16403 共{0}件商品
16404 购物车里没有商品
16405 是否花费{0}{1}结算购物车？
16406 购物车
16407 选择数量
16408 {0}折
16409 <font color="#AD1800">限购 {0}/{1}</font>
16410 限购 {0}/{1}
16411 已售罄
16412 已选{0}件
16413 加入购物车
16414 数量
16415 单价
16416 已达限购数量
16417 去结算
16418 原价
16419 折后
16420 确定
16421 应付
16422 结算
16423 暂无商品
16424 去商店看看
`);
