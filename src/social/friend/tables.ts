import { settings, texts } from '../../../resource/config/_rows';

export const implementedSystems = [10];

export const social_init = settings({
  friendNum: 50,
  blackListMaxLimit: 50,
  /** How many gifts a player can claim each day, and the gift itself. */
  getPowerMaxLimit: 30,
  sendPowerOnce: '30112:1',
});

/** Error text of the server. */
export const tips_base = { 1621: { desc: '今日已经赠送过了' } };

export const i18n_local = texts(`
2200 好友
2201 添加
2202 申请
2203 黑名单
2204 军团：{0}
2205 战力：{0}
2206 在线
2207 {0}分钟前
2208 {0}小时前
2209 {0}天前
2210 赠送
2211 已赠送
2212 删除
2213 好友：{0}/{1}
2215 全部赠送
2217 管理
2218 输入玩家名字
2219 申请
2220 搜索
2221 换一批
2224 全部同意
2225 全部拒绝
2226 移出
2227 黑名单：{0}/{1}
2228 好友赠礼
2229 领取
2230 已领取
2231 今日还可领取{0}次
2232 全部领取
2233 完成
2234 暂无可领取的礼物
2235 还没有好友，去添加几位吧
2236 暂无好友申请
2237 黑名单空空如也
2238 暂无可添加的玩家
2239 好友申请已发送
2240 赠送成功
2241 已同意申请
2242 已拒绝申请
2243 已移出黑名单
2244 请输入玩家名字
2246 暂无可领取的礼物
2247 已领取
2248 今日领取次数已达上限
2249 已申请
2250 已发送过申请，请耐心等待
2251 好友数量已达上限
2252 {0}：{1}
2253 {0}分钟前在线
2254 {0}小时前在线
2255 {0}天前在线
2256 一键添加
2257 确定删除该好友吗？
`);
