import { ask } from '../common/ask';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { GuideUtil } from '../guide/GuideUtil';
import { ItemConfig } from '../ui';
import { commissions } from './neighbours';

export const COMMISSIONS = 22;

/** Where they come from, as the question names it. */
export const TOKENS_OF = { sweep: 3446, fight: 3447, carriage: 3448 } as const;

/** Tokens for commissions beyond what can be held are lost: the player decides. */
export function beforeTokens(gained: number, source: keyof typeof TOKENS_OF, go: () => void): void {
  const { cap = Number.POSITIVE_INFINITY } = commissions() ?? {};
  const tooMany = ItemConfig.getItemCount(ItemConfig.resourceIds.tournamentCoin) + gained > cap;
  if (tooMany && GameUtils.systemCanOpen(COMMISSIONS, false) && GuideUtil.finishRedPointMission())
    ask(App.tr(3445, App.tr(TOKENS_OF[source])), go);
  else go();
}
