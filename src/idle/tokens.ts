import { ask } from '../common/ask';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { GuideUtil } from '../guide/GuideUtil';
import { ItemConfig } from '../ui';
import { commissions } from './contributions';

export const COMMISSIONS = 22;

/** Text ids that name the source of the tokens in the question. */
const SOURCE_TEXTS = { sweep: 3446, fight: 3447, carriage: 3448 } as const;

const ownedTokens = (): number => ItemConfig.getItemCount(ItemConfig.resourceIds.tournamentCoin);
const cap = (): number => commissions()?.cap ?? Number.POSITIVE_INFINITY;
const askFirst = (source: keyof typeof SOURCE_TEXTS, go: () => void) =>
  ask(App.tr(3445, App.tr(SOURCE_TEXTS[source])), go);

/** Asks the player first if he would gain more commission tokens than he can hold, because the rest is lost. */
export function beforeTokens(gained: number, source: keyof typeof SOURCE_TEXTS, go: () => void): void {
  const tooMany = ownedTokens() + gained > cap();
  if (tooMany && GameUtils.systemCanOpen(COMMISSIONS, false) && GuideUtil.finishRedPointMission()) askFirst(source, go);
  else go();
}

/** Asks the player before a sweep if he can hold no more tokens. The gains of a sweep are not known in advance. */
export function beforeSweep(go: () => void): void {
  if (ownedTokens() >= cap() && GameUtils.systemCanOpen(COMMISSIONS, false)) askFirst('sweep', go);
  else go();
}
