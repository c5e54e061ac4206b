import { ActivityIds } from '../../common/activity/ActivityConst';
import { Activity } from '../../common/activity/define';
import { RechargeEvent } from './RechargeEvent';

/** What the channel sells for money. */
export interface RechargeProduct {
  pid: string;
  /** 1 for those that the recharge window lists. */
  ty: number;
  n: string;
  /** Price, its currency, and the same price in the other unit in which some channels charge. */
  p: number;
  m: string;
  pm?: number;
  /** The channel's own code for it. */
  c?: string;
  /** The gold that it brings, and what the first and every later purchase add; servers may leave them out. */
  g?: number;
  fc?: number;
  oc?: number;
  ic: string;
}

/** The recharge window's own tab. It keeps the list of products, which every buy button reads. */
export const recharge = new Activity({
  id: ActivityIds.Recharge,
  field: 'recharge',
  event: RechargeEvent.CHANGE_UPDATE,
  data: {},
  model: Base =>
    class RechargeModel extends Base {
      data: Record<string, RechargeProduct> | RechargeProduct[] = {};
      rechargeArr: RechargeProduct[] = [];

      dealWithRechargeData({ rs }: { rs?: Record<string, RechargeProduct> | RechargeProduct[] }): void {
        this.data = rs ?? {};
        this.rechargeArr = Object.values(this.data).sort((a, b) => (a.pid < b.pid ? -1 : Number(a.pid > b.pid)));
      }

      getRechargeData(): RechargeProduct[] {
        return this.rechargeArr;
      }

      /** What the recharge window lists. */
      getRecharData(): RechargeProduct[] {
        return this.rechargeArr.filter(({ ty }) => ty === 1);
      }

      /** Tables and servers write ids as numbers or as texts. */
      getMsg(pid: number | string): RechargeProduct | undefined {
        return this.rechargeArr.find(product => String(product.pid) === String(pid));
      }

      getSingleRecharge(pid: number | string): RechargeProduct | undefined {
        return this.getMsg(pid);
      }
    },
});
