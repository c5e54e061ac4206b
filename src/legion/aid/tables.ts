import { byId, texts } from '../../../resource/config/_rows';

export const implementedSystems = [31, 32, 33];

/** Type of a reminder that players can subscribe to, and receive outside the game. */
const SUBSCRIPTION = 203;
export const subscribe_subtype = byId([{ id: SUBSCRIPTION, typeid: SUBSCRIPTION, system: 'dy_font_huzhu_png' }]);
export const subscribe_suboption = byId([
  { id: SUBSCRIPTION, channelid: 1, subtype: SUBSCRIPTION, moduleid: `template-${SUBSCRIPTION}` },
]);

/** Error texts of the server. */
export const tips_base = {
  1681: { desc: '今日的次数已用完' },
  1682: { desc: '该求助已经结束' },
  1683: { desc: '尚未达到领取条件' },
};

export const i18n_local = texts(`
4000 军团捐献
4001 今日还可捐献{0}次，全体成员共享捐献宝箱
4002 <font color=#66615C>捐献记录</font>
4003 今日捐献值：<font color=#7A4418>{0}</font>
4004 互助奖励
4005 军团捐献值达到{0}后可领取
4006 今日活跃
4007 本周活跃
4008 升级奖励
4009 活跃加成
4010 升级
4011 获取活跃
4012 军团活跃
4013 活跃等级 {0}
4014 已满级
4015 前往
4016 {0}/{1}
4017 活跃+{0}
4018 捐献获得
4019 捐献值<font color=#3F8000>+{0}</font>
4020 次数已用完
4021 <font color=#7A4418>{0}</font>进行了铜币捐献
4022 <font color=#7A4418>{0}</font>进行了元宝捐献
4023 <font color=#B64F01>{0}</font>进行了重金捐献
4024 {0}　<font color=#7A4418>{1}</font>帮助了<font color=#7A4418>{2}</font>，送出{3}
4025 {0}　你帮助了<font color=#7A4418>{1}</font>，送出{2}
4026 {0}　<font color=#7A4418>{1}</font>帮助了你，送来{2}
4027 免费互助
4028 次数已满
4029 军团互助
4030 发布求助
4031 我的求助
4032 今日免费互助：<font color=#3F8000>{0}</font>/{1}
4033 今日元宝互助：<font color=#B64F01>{0}</font>/{1}
4034 每次求助需选择{0}种道具
4035 集齐全部求助后可领取
4036 选择{0}种想要的道具，向盟友求助
4037 点击道具领取盟友送来的帮助
4038 与我相关
4039 盟友互助
4040 已获帮助 <font color=#3F8000>{0}</font>/{1}
4041 <u>呼叫盟友帮忙</u>
4043 已领取
4044 活跃值不足，完成军团任务可获得活跃值
4049 已向全体盟友发出求助
4050 捐献宝箱
4051 还没有捐献记录
4052 暂时没有互助记录
4053 暂时没有盟友求助
4133 军团祈福说明
4134 【祈福】\\n消耗军团贡献与铜币祈福，每升一级依次提升一项属性。\\n攻击祈福惠及骑兵与弓兵，防御祈福惠及步兵，谋略祈福惠及谋士，辅助祈福惠及医师。\\n\\n【等级要求】\\n四种祈福的等级须均衡提升。\\n\\n【重置】\\n重置后返还部分消耗，首次重置价格更低。
4135 军团活跃说明
4136 【活跃】\\n完成军团任务获得活跃值。活跃值足够后可提升活跃等级，获得奖励与永久的属性加成。
4137 军团捐献说明
4138 【捐献】\\n每日可捐献数次，获得军团贡献。\\n\\n【宝箱】\\n全体成员的捐献值达到要求后，每位成员都可领取捐献宝箱。
4139 军团互助说明
4140 【求助】\\n选择道具向盟友求助，集齐后可领取互助奖励。\\n\\n【互助】\\n每日可免费帮助盟友数次，之后需花费元宝，帮助盟友可获得军团贡献。
4600 军团祈福
4601 攻击祈福
4602 辅助祈福
4603 防御祈福
4604 谋略祈福
4605 {0}　<font color=#7A4418>+{1}%</font>
4606 每次+{0}%
4607 {0}级
4608 {0}/{1}
4609 <font color=#AD1800>{0}</font>/{1}
4610 祈福
4611 已满级
4612 需四种祈福都达到{0}级
4613 重置祈福
4614 重置{0}祈福
4615 花费
4616 并返还以下道具
4617 攻击
4618 谋略
4619 防御
4620 辅助
4621 尚未祈福，无需重置
`);
