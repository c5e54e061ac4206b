import { byId, settings, texts } from '../../../resource/config/_rows';
import { levelOf } from '../../../resource/config/unlock';

/** Chat, notices and the horn. */
export const implementedSystems = [8, 53, 56];

export const chat_init = settings({
  /** Colours of qualities on light and on dark backgrounds. */
  quality: '1:6B5945;2:367607;3:068392;4:890B8A;5:B64F01;6:AD1800;7:D6368F',
  quality2: '1:FFFAF3;2:9BE05A;3:6FD8F0;4:E58CF0;5:FFB45A;6:FF7A66;7:FF9CCB',
  /** Seconds that a horn message stays, speed of other banners, template for sharing fights, and price of a horn. */
  displayTime: 8,
  rollSpeed: 2,
  battleShare: 1,
  horn: '30106:1',
});

/** Emojis. In a message, each one is its name of two characters between "@" signs. */
export const chat_emo_new = byId(
  '微笑 大笑 流泪 生气 惊讶 害羞 抱拳 敬酒 点赞 加油 胜利 再见'.split(' ').map((name, index) => ({
    id: index + 1,
    orid: index + 1,
    name_chi: name,
    imgname: `lt_img_bq${index + 1}_png`,
  })),
);

type Channel = [id: number, needlevel: number, speaklevel: number, maxchar: number, recordcount: number, icon: string];

const CHANNELS: Channel[] = [
  [1, 1, 20, 60, 100, 'lt_img_kuafu_png'],
  [2, 1, 10, 60, 100, 'lt_img_shijie_png'],
  [4, levelOf('军团'), 1, 60, 100, 'lt_img_juntuan_png'],
  [5, 1, 5, 100, 100, 'lt_img_siliao_png'],
  [6, 1, 1, 60, 60, 'lt_img_xitong_png'],
  [7, 1, 1, 40, 50, 'lt_img_dati_png'],
  [8, 1, 1, 40, 50, 'lt_img_bisai_png'],
  [9, 1, 1, 40, 50, 'lt_img_zhanchang_png'],
  [10, 1, 1, 40, 50, 'lt_img_zhenying_png'],
  [11, 1, 1, 40, 50, 'lt_img_huangcheng_png'],
  [12, 1, 1, 40, 50, 'lt_img_zhongyuan_png'],
];

export const chat_base = byId(
  CHANNELS.map(([id, needlevel, speaklevel, maxchar, recordcount, icon]) => ({
    id,
    needlevel,
    speaklevel,
    maxchar,
    recordcount,
    icon,
    sharetime: 10_000,
  })),
);

/** Returns markup that shows a slot of a template, such as a general's name, in the colour of its quality. */
const named = (slot: number) => `@style<font color=#quality#>{${slot}}</font>@`;

/** Templates of notices. Those with `times` above 0 also cross the screen in a banner. */
export const chat_notice = byId([
  {
    id: 1,
    sendname: '聚贤阁',
    icon: '',
    times: 1,
    noticecontent: `恭喜<font color=#068392>{0}</font>招募到${named(1)}！`,
  },
  {
    id: 2,
    sendname: '',
    icon: '',
    times: 0,
    noticecontent: '{0}登上了战力榜第{1}名，@style<font color=#367607>前去一看</font>|1400@',
  },
  {
    id: 3,
    sendname: '捷报',
    icon: '',
    times: 1,
    noticecontent: '军情急报：<font color=#B64F01>限时大厅</font>已经开放，各路英雄速来参战！',
  },
]);

/** Shares a place on a board: slot 0 is the value, slot 1 the rank, or a text for players without one. */
const RANK_TEXT = '我在排行榜上的排名：{1}，成绩{0}，谁来一战？';
const VIEW_LINK = '<font color=#068392>点击查看</font>';

/** Templates of shares. `type` tells what their link opens: 1 a fight, 2 a general. 0 is a text without a link. */
export const chat_share = byId([
  {
    id: 1,
    channel: '2,1,4,5',
    type: 1,
    sendname: '',
    noticecontent: `【战报】{0} 对阵 {1}，胜负如何？@style${VIEW_LINK}@`,
  },
  ...[3, 4].map(id => ({ id, channel: '2,4,5', type: 0, sendname: '', noticecontent: RANK_TEXT })),
  {
    id: 7,
    channel: '2,4,5',
    type: 0,
    sendname: '',
    noticecontent: '我在盗墓中击败{0}人，战力{1}，排名：{2}，谁来一战？',
  },
  { id: 11, channel: '2,1,4,5', type: 2, sendname: '', noticecontent: `来看看我的武将{0}！@style${VIEW_LINK}@` },
]);

export const i18n_local = texts(`
1006 请输入聊天内容
1008 请先选择聊天对象
1013 举报成功，我们会尽快核实
1014 系统频道仅显示公告，无法发言
1056 暂无可展示的物品
1057 聊天
1058 发送
1059 好友
1060 跨服
1061 世界
1062 军团
1063 私聊
1064 系统
1065 表情
1066 聊天框
1067 道具
1068 装备
1069 主公，请多指教
1070 {0}
1071 [{0}] {1}  {2}
1072 {0}
1073 {0}  {1}
1074 主公信息
1075 {0}
1076 等级：{0}
1077 战力：{0}
1078 军团：{0}
1079 军衔：{0}
1080 战区：{0}
1081 阵容
1083 拉黑
1084 举报
1085 切磋
1086 加好友
1087 举报
1088 玩家：{0}
1089 区服：{0}
1090 举报原因
1091 发布广告
1092 辱骂他人
1093 恶意刷屏
1094 欺诈行为
1095 其他
1096 补充说明
1097 提交举报
1098 主公等级达到{0}级可发言
1099 请勿重复发送相同内容
6401 删除好友
6402 取消拉黑
6403 已加入黑名单
6404 已移出黑名单
6405 好友申请已发送
6406 已删除好友
6407 确定删除与该玩家的聊天记录吗？
6408 分享过于频繁，请{0}秒后再试
6409 私聊
7001 {0}  {1}
7002 系统
7003 阵容
7004 国器
7826 累计充值{0}元即可创建军团
7827 您尚未加入军团，加入后即可与盟友并肩作战
7828 创建军团
7829 加入军团
7832 有新消息
7836 私聊好友
7837 世界频道
7838 跨服频道
7839 军团频道
7844 分享成功
14702 查看全文
14703 知道了
14704 点击公告查看详情
17000 {0}/{1}
17001 号角
17002 内容可能含有不当词语，仍要发送吗？
17003 <font color=#FFE39A>[{0}] {1}</font>：{2}
`);
