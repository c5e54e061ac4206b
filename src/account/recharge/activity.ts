import { ActivityIds } from '../../common/activity/ActivityConst';
import { Activity } from '../../common/activity/define';
import { RechargeEvent } from './RechargeEvent';

/** Product that the channel sells for money. */
export interface RechargeProduct {
  pid: string;
  /** 1 if the recharge window lists the product. */
  ty: number;
  n: string;
  /** Price, its currency, and the price in the other unit that some channels use. */
  p: number;
  m: string;
  pm?: number;
  /** Product code of the channel. */
  c?: string;
  /** Gold, bonus of the first purchase, and bonus of later ones. Servers may omit them. */
  g?: number;
  fc?: number;
  oc?: number;
  ic: string;
}

/** Tab of the recharge window. Its model has the list of products, which every buy button reads. */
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

      /** Returns all products. */
      getRechargeData(): RechargeProduct[] {
        return this.rechargeArr;
      }

      /** Returns the products that the recharge window lists. */
      getRecharData(): RechargeProduct[] {
        return this.rechargeArr.filter(({ ty }) => ty === 1);
      }

      /** Compares ids as texts, because tables and servers use both numbers and texts. */
      getMsg(pid: number | string): RechargeProduct | undefined {
        return this.rechargeArr.find(product => String(product.pid) === String(pid));
      }

      getSingleRecharge(pid: number | string): RechargeProduct | undefined {
        return this.getMsg(pid);
      }
    },
});
