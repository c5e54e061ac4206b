import { paidRewardsOf } from '../../../resource/config/_plans';
import { each, texts } from '../../../resource/config/_rows';

const STEPS = 20;

/** Steps with their rewards: `reward` of the free track, and `added` of the paid one. */
export const klotski_plan = each(1, STEPS, step => ({
  exp: step * 60,
  reward: step % 5 ? `30201:${10 + step * 2}` : `30102:${step / 5}`,
  added: step % 5 ? `2:${(4 + step) * 60_000};1:${40 + step * 4}` : `30101:${(step / 5) * 16};1:250`,
}));

export const klotski_ver = {
  1: {
    pid: 'r790',
    preview: '300;600;900;1200',
    reward: paidRewardsOf(klotski_plan),
    show: '30101:16;1:300',
  },
};

export const i18n_local = texts(`
12501 激活后可领取全部历练奖励
12502 一键领取
12503 下一份大奖
12504 历练计划
12505 历练计划
12506 在华容道中获得积分，即可获得等量的历练。\\n历练达到要求后可领取奖励；激活计划后，每一档都可再领一份。
12507 激活
12508 已激活
12509 当前历练 <font color="#3F8000">{0}</font>
12510 追加
12511 领取
12512 未达成
12513 历练{0}
12514 激活历练计划后可领取追加奖励，是否前往激活？
12515 激活历练计划
12516 超值<font color="#AD1800">{0}</font>倍
12519 激活后立得
`);
