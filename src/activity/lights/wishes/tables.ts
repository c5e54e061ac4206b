import { tabsAt } from '../../../../resource/config/_activity';
import { byId, texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_121,
  level: 52,
  name: '许愿池',
  icon: 'hd_icon_flower_池_png',
  describe:
    '先在四个区域各选三件心愿奖励，确认后生成奖池；确认后不可更改。\n每次许愿必得奖池中的一件奖励，已得奖励不再重复。\n许愿达到一定次数，可额外领取奖励。',
});

/** Price of each draw. The first one is free. */
const PRICES = [0, 1, 1, 2, 2, 3, 3, 4, 5, 6, 8, 10];

export const desire_init = {
  consume: { value: PRICES.map((price, index) => `${index + 1}:${price}`).join() },
  value: { value: '8888' },
  coupon: { value: '30102' },
  num: { value: '3' },
};

export const desire_jackpot = byId([
  {
    id: 1,
    regiona: '70001,1;70002,1;60013,1;60014,1;1,3000;30102,7',
    regionb: '6,2;1,1000;30206,35;60012,1;30102,5;75001,1',
    regionc: '30006,23;30325,10;1,500;30101,10;75002,1;30102,2',
    regiond: '30201,60;30205,60;2,500000;30101,5;30004,20;1,100',
    frequency: '3,1:100;6,30101:16;9,1:500;12,60013:1',
  },
]);

export const i18n_local = texts(`
21401 天赐区
21402 珍宝区
21403 良品区
21404 常备区
21405 {0}
21406 选择{0}心愿
21407 已选<font color="{0}">{1}</font>/{2}
21409 请选择{0}件奖励
21410 确定
21411 确认心愿
21412 每区选择三件心愿奖励
21413 <font color="{0}">{1}</font>/{2}
21414 许愿{0}次
21415 领取
21416 总价值超过<font color="#AD1800">{0}</font>元宝
21417 剩余时间：<font color="#FFE08A">{0}</font>
21418 许愿
21419 许愿次数不足
21420 免费许愿
21421 高级招募令不足，是否前往充值？
21422 许愿次数已用完
21423 已全部实现
`);
