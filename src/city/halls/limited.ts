import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { lazyLoader, toastComingSoon } from '../../core/boot/lazyLoader';
import { contributions, type RedRule, safely } from '../../core/contributions';
import type { EventName } from '../../core/EventMgr';
import type { KV } from '../../core/kv';
import { modeOf } from '../../idle/today/dailyReminders';
import { limited, systemRed } from './reds';

const HALL = 28;
const REWARDS_VIEW = 44012;
const TITLE = 5302;

export class LimitUtil {
  static getHallSysRed(system: number): number {
    if (system === HALL) return Number(limited().some(systemRed));
    return limited().includes(system) ? systemRed(system) : 0;
  }

  /** Returns the rewards of a mode by rank, such as "1" or "3-10". */
  static getHallRankInfo(system: number): Record<string, KV[]> {
    const rows = safely(`prizes of ${system}`, () => modeOf(system)?.prizes?.(), undefined) ?? [];
    // "3-3" means rank 3 only.
    const rankText = (rank: string) => (new Set(rank.split('-')).size === 1 ? rank.split('-')[0]! : rank);
    return Object.fromEntries(
      rows.map(({ rank, ob }) => [rankText(rank), ob.map(({ id, count }) => ({ k: Number(id), v: Number(count) }))]),
    );
  }

  static getSysIdByViewId(view: number): number | undefined {
    return view === 43002 ? HALL : undefined;
  }
}

export class LimitHallCtrl extends BaseCtrl {
  openRank(rewardsByRank: Record<string, KV[]>): void {
    App.ViewMgr.open(REWARDS_VIEW, App.tr(TITLE), rewardsByRank);
  }
}

/** Opens the ranking of a mode, or a list of its rewards by rank. */
export function openRanking(system: number): void {
  const mode = modeOf(system);
  if (!mode) {
    if (!lazyLoader.defer(() => openRanking(system))) toastComingSoon();
  } else if (mode.ranking) App.ViewMgr.open(mode.ranking);
  else if (mode.prizes) App.CtrlMgr.getCtrl(10040)?.openRank(LimitUtil.getHallRankInfo(system));
}

/** Red dot of the hall, lit by any of its modes. */
export const limitRed: RedRule = {
  get on(): EventName[] {
    return contributions.redEvents(limited());
  },
  test: () => LimitUtil.getHallSysRed(HALL),
};
