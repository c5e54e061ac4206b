import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isOver } from '../../../common/activity/ActivityVo';
import { Activity } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { fieldAt, mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { type MergeRule, replace } from '../../../core/merge';
import { escapeText, ItemConfig } from '../../../ui';

/** An investment: its number, the required noble rank, its cost, and its lowest (`k`) and highest return (`v`). */
interface Investment {
  t: number;
  v: number;
  c: number;
  ob: KV;
}

/** A player's name and return. */
interface Earned {
  k: string;
  v: number;
}

/** Parses investments in the server's format "1,0,100,110-300|…". */
const investmentsOf = (text: string): Investment[] =>
  text
    .split('|')
    .filter(Boolean)
    .map(entry => {
      const [t = 0, v = 0, c = 0] = entry.split(',').map(Number);
      const [from = 0, to = 0] = (entry.split(',')[3] ?? '').split('-').map(Number);
      return { t, v, c, ob: { k: from, v: to } };
    });

const prepend: MergeRule = (old: Earned[], next: Earned) => [next, ...old];
const DEFAULT_RECORDS = 30;
const { gold } = ItemConfig.resourceIds;

/** Investments that return more gold than they cost. Six reels show the return. */
export const act10125 = new Activity({
  id: ActivityIds.act10125,
  field: 'act10125',
  ctrl: 10163,
  event: event('Act10125_UPDATE'),
  data: {
    /** Possible investments in their order. */
    rich: fieldAt<Investment[]>('vo.rich', [], investmentsOf),
    /** Number of investments made. */
    n: 0,
    /** Rewards that players have earned, the newest first. */
    r: mergedFrom([] as Earned[], { r: replace, sr: prepend }),
    /** How many entries of `r` are shown. */
    mr: DEFAULT_RECORDS,
  },
  clientState: { isSkip: false },
  red: (): boolean => isAffordable(),
  requests: { Act10125Rich: { type: 6141, body: () => ({}), gains: false } },
  model: Base =>
    class extends Base {
      /** Returns the next investment, if there is one. */
      getTurnVo(): Investment | undefined {
        return this.actData?.rich[this.actData.n];
      }

      /** How many more investments the player's rank allows. */
      get count(): number {
        const { rich = [], n = 0 } = this.actData ?? {};
        return rich.filter(({ t, v }) => t > n && v <= App.UserData.vipModel.getVipLv()).length;
      }

      get affordable(): boolean {
        const investment = this.getTurnVo();
        return Boolean(
          investment &&
            !isOver(this.actData!) &&
            investment.v <= App.UserData.vipModel.getVipLv() &&
            ItemConfig.getItemCount(gold) >= investment.c,
        );
      }

      /** Records of returns as markup, one per line. */
      get rd(): string {
        const { r = [], mr = DEFAULT_RECORDS } = this.actData ?? {};
        const name = ItemConfig.getItemName(gold);
        return r
          .slice(0, mr || DEFAULT_RECORDS)
          .map(({ k, v }) => App.tr(22408, escapeText(k), v, name))
          .join('\n');
      }
    },
});

const isAffordable = (): boolean => act10125.model.affordable;
