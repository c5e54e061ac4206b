import { tabsAt } from '../../../resource/config/_activity';
import { texts } from '../../../resource/config/_rows';

export const activity_base = tabsAt('recharge', {
  id: 10_004,
  level: 1,
  name: '充值',
  icon: 'hd_icon_chongzhi_充_png',
  describe: '充值可获得元宝。',
  paid: true,
  place: 1,
});

export const i18n_local = texts(`
1114 充值
1115 价格已更新，请重新选购
1116 上次支付可能仍在确认中。\\n是否再次支付{0}？
1124 <font color="#AD1800">首充赠{0}元宝</font>
3104 ¥{0}
4514 赠{0}元宝
4515 {0}剩余{1}
4516 月卡
4517 再充值{0}元可激活{1}
`);
