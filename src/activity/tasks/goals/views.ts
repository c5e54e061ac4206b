import { sevenGoal } from './activity';
import { SevenGoalView } from './SevenGoalView';

export default sevenGoal.screens({ window: { 20118: { SevenGoalView } } });
