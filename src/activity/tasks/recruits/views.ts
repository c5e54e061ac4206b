import { canBeTaken } from '../../framework/tasks';
import { recruitGift } from './activity';
import { RecruitGiftMainView } from './RecruitGiftMainView';

/** The tutorial's hand points at those who are complete. */
const FIRST_TOGETHER = 92;

export default recruitGift.screens({
  tab: { 20157: { RecruitGiftMainView } },
  pointsAt: { [FIRST_TOGETHER]: canBeTaken },
});
