import { specialLimit } from './activity';
import { SpecialLimitView } from './SpecialLimitView';

export default specialLimit.screens({ window: { 46000: { SpecialLimitView } }, layer: 'UI_Main_Top' });
