import { canBeTaken } from '../../framework/tasks';
import { recruitGift } from './activity';
import { RecruitGiftMainView } from './RecruitGiftMainView';

/** Number of the tutorial's target: the first complete bond. */
const FIRST_BOND = 92;

export default recruitGift.screens({
  tab: { 20157: { RecruitGiftMainView } },
  pointsAt: { [FIRST_BOND]: canBeTaken },
});
