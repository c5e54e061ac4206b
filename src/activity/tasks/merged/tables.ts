import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

const CHESTS = [
  '150,1:100;30201:10',
  '350,30101:5;2:100000',
  '600,30203:1;1:200',
  '800,30207:3;30204:10',
  '1000,50004:1;1:500',
];

export const activity_base = tabsAt('tasks', {
  id: 10_113,
  level: 32,
  name: '合服福利',
  icon: 'hd_icon_firework_合_png',
  describe: '完成任务获得积分，积分达到要求即可开启宝箱。',
  otherparam: `${CHESTS.join('|')}#`,
});

export const i18n_local = texts(`
20400 任务
20401 合服同庆，<font color="#FFE08A">福利齐享</font>
20402 剩余时间：<font color="#FFE08A">{0}</font>
20403 宝箱奖励
20404 积分达到<font color="#AD1800">{0}</font>即可开启
20405 确定
20406 领取
20407 前往
20408 奖励已领取
20409 剩余{0}
`);
