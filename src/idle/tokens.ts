import { ask } from '../common/ask';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { GuideUtil } from '../guide/GuideUtil';
import { ItemConfig } from '../ui';
import { commissions } from './contributions';

export const COMMISSIONS = 22;

/** Where they come from, as the question names it. */
const TOKENS_OF = { sweep: 3446, fight: 3447, carriage: 3448 } as const;

const held = (): number => ItemConfig.getItemCount(ItemConfig.resourceIds.tournamentCoin);
const cap = (): number => commissions()?.cap ?? Number.POSITIVE_INFINITY;
const askFirst = (source: keyof typeof TOKENS_OF, go: () => void) => ask(App.tr(3445, App.tr(TOKENS_OF[source])), go);

/** Tokens for commissions beyond what can be held are lost: the player decides. */
export function beforeTokens(gained: number, source: keyof typeof TOKENS_OF, go: () => void): void {
  const tooMany = held() + gained > cap();
  if (tooMany && GameUtils.systemCanOpen(COMMISSIONS, false) && GuideUtil.finishRedPointMission()) askFirst(source, go);
  else go();
}

/** What a sweep brings is not known before it: it is asked for only where nothing more fits. */
export function beforeSweep(go: () => void): void {
  if (held() >= cap() && GameUtils.systemCanOpen(COMMISSIONS, false)) askFirst('sweep', go);
  else go();
}
