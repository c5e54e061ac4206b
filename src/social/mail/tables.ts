import { byId, settings, texts } from '../../../resource/config/_rows';
import { DAY_S } from '../../engine/time';

export const implementedSystems = [21];

export const mail_init = settings({ mailTime: 7 * DAY_S, mailMaxNum: 100 });

export const mail_system = byId([
  {
    id: 1,
    title: '排行榜奖励',
    sendname: '军机处',
    content:
      '主公：\n    恭喜您在<font color=#B64F01>{0}</font>中位列第<font color=#AD1800>{1}</font>名，特奉上奖励，望主公再接再厉！',
  },
  {
    id: 2,
    title: '维护补偿',
    sendname: '军机处',
    content: '主公：\n    服务器已于{0}完成维护，给您带来不便，敬请谅解。附上薄礼一份，请及时领取。',
  },
  {
    id: 3,
    title: '军团通知',
    sendname: '军团执事',
    content: '主公：\n    {0}已批准您的入团申请，欢迎加入！@style<font color=#367607>前往军团</font>|1502@',
  },
  {
    id: 4,
    title: '段位奖励',
    sendname: '军机处',
    content:
      '主公：\n    恭喜您在<font color=#B64F01>{0}</font>中位列<font color=#AD1800>{1}</font>，特奉上奖励，望主公再接再厉！',
  },
]);

export const i18n_local = texts(`
2000 一键领取
2001 邮件保留{0}天，最多{1}封
2002 领取
2003 附件
2004 已领取
2005 系统
2006 {0}
2007 暂无邮件
2008 一键已读
2009 确定将所有邮件标为已读吗？
`);
