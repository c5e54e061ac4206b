const PLAYERS =
  '青衫客 醉卧沙场 云中鹤 破军 长歌行 墨染江山 孤城落日 踏雪寻梅 铁骑银枪 清风明月 一剑霜寒 烽火连城 江东小霸 白马将军 卧龙先生 桃花依旧 北境之狼 楚天阔 逐鹿者 金戈铁马'.split(
    ' ',
  );
const HEROES = '关羽 赵云 吕布 诸葛亮 周瑜 貂蝉 曹操 孙尚香 马超 张辽'.split(' ');

const name = (index: number) => `<font color='#4DDD3E'>${PLAYERS[index % PLAYERS.length]}</font>`;

/** Returns news about another player's luck. New players see these lines while the game loads. */
const announcement = (index: number): string =>
  index % 3 === 2
    ? `${name(index)}免费领取了<font color='#FFCF4D'>贵族${3 + (index % 5)}</font>`
    : `${name(index)}首次十连获得五星武将<font color='#FF6A4C'>${HEROES[index % HEROES.length]}</font>`;

/** Returns such news for channels with cash red packets. */
const redPacket = (index: number): string =>
  index % 2
    ? `${name(index)}成功兑换<font color='#FF6A4C'>${index % 4 === 1 ? 1 : 10}元红包</font>`
    : announcement(index);

const lines = (count: number, line: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => line(index)).join('\n');

const big = (text: string) => `<font size='26' color = '#66615C'>${text}</font>`;
const small = (text: string) => `<font size='22' color = '#986232'>${text}</font>`;

/** Texts of the start script, by number. */
const texts: Record<number, string> = {
  2: big('连接游戏服务器失败！\n点击任意位置尝试重连...'),
  3: big('该账户已在其他设备登录\n') + small('请点击【确认】返回登陆界面'),
  4: big('重连尝试失败！\n请尝试重新登陆游戏!\n') + small('请点击【确认】返回登陆界面'),
  5: '确定',
  6: '验证平台',
  7: '获取服务器列表',
  8: "<font color='#FFFAF3'>若无法进入游戏，请<font color='#4DDD3E'><u>清除缓存</u></font>，重新进入游戏</font>",
  9: '检测更新中，请耐心等待...',
  10: "<font color='#EFF0E3' size=24>最新服-<font color='#4DDD3E'>{0}</font></font>",
  11: '当前服-{0}',
  12: '换区',
  13: '登录游戏',
  14: '服务器列表',
  15: '我的服务器',
  16: '游戏公告',
  17: '抵制不良游戏，拒绝盗版游戏。\n注意自我保护，谨防受骗上当。\n适度游戏益脑，沉迷游戏伤身。\n合理安排时间，享受健康生活。',
  18: "<font color='#4DDD3E'>新服</font>",
  19: "<font color='#FFFDFB'>维护</font>",
  20: "<font color='#FF4C4C'>火爆</font>",
  21: '新',
  22: '维',
  23: '火',
  24: '正在加载游戏，请耐心等待({0}%)',
  25: '{0}级',
  26: lines(53, announcement),
  27: '支付成功',
  28: '温馨提示',
  29: '支付失败',
  30: '暂不支持支付',
  31: '账号或密码错误 请重新输入',
  32: '客服信息',
  33: '公众号：{0}',
  34: '客服QQ号：{0}',
  35: '点击复制',
  36: '复制成功',
  37: lines(20, redPacket),
  38: '创角过于频繁，请{0}天后再试',
  39: '亲爱的主公：如有疑问可复制搜索上述联系方式会有人工客服为您进行处理！',
  40: "<font color='#faebdc'>我已阅读并同意</font>",
  41: '<u>用户协议</u>',
  42: '与',
  43: '<u>隐私条款</u>',
  44: '用户协议',
  45: '隐私条款',
  46: '适龄提示',
  47: '请先阅读并同意用户协议',
  48: '创角频繁!',
  49: '客戶端版本與伺服器不相容，請至商店更新最新版本(20)',
  50: '点击跳转',
  51: big('支付失败！\n点击任意位置重试'),
  52: big('游戏已更新！\n点击任意位置重新进入'),
  53: big('服务器正在维护\n请稍后再来'),
};

export const login_local = Object.fromEntries(
  Object.entries(texts).map(([id, content]) => [id, { tip_index: Number(id), content }]),
);
