import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_125,
  name: '财源滚滚',
  icon: 'hd_icon_coin_png',
  describe: '投入元宝，必得更多元宝，数额由转轮决定。\n贵族等级越高，可投资次数越多；每次投资的收益范围见窗口。',
});

export const i18n_local = texts(`
22401 剩余时间：<font color="#FFE08A">{0}</font>
22402 本次收益
22403 可得<font color="#3F8000">{0}~{1}</font>{2}
22404 可得{0}{1}
22405 {0}
22406 跳过动画
22407 还可投资<font color="#3F8000">{0}</font>次
22408 恭喜{0}获得{1}{2}
22410 {0}不足，是否前往充值？
22411 投资次数已用完
22412 贵族{0}开放
22413 贵族等级不足，是否前往查看？
22414 投资
`);
