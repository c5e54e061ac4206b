import { ask } from '../common/ask';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { GuideUtil } from '../guide/GuideUtil';
import { ItemConfig } from '../ui';
import { commissions } from './contributions';

export const COMMISSIONS_SYSTEM = 22;

/** Text ids that name the source of the tokens in the question. */
const SOURCE_TEXTS = { sweep: 3446, fight: 3447, carriage: 3448 } as const;

const ownedTokens = (): number => ItemConfig.getItemCount(ItemConfig.resourceIds.tournamentCoin);
const cap = (): number => commissions()?.cap ?? Number.POSITIVE_INFINITY;
const askFirst = (source: keyof typeof SOURCE_TEXTS, go: () => void) =>
  ask(App.tr(3445, App.tr(SOURCE_TEXTS[source])), go);

/** Calls `go`. If the player would lose commission tokens because he can hold no more, asks him first. */
export function beforeTokens(gained: number, source: keyof typeof SOURCE_TEXTS, go: () => void): void {
  const tooMany = ownedTokens() + gained > cap();
  if (tooMany && GameUtils.systemCanOpen(COMMISSIONS_SYSTEM, false) && GuideUtil.finishRedPointMission())
    askFirst(source, go);
  else go();
}

/** Like `beforeTokens`, for a sweep. Its gains are not known in advance, so only a player with the maximum is asked. */
export function beforeSweep(go: () => void): void {
  if (ownedTokens() >= cap() && GameUtils.systemCanOpen(COMMISSIONS_SYSTEM, false)) askFirst('sweep', go);
  else go();
}
