import { mergecharge } from './activity';
import { MergeChargeView } from './MergeChargeView';

export default mergecharge.screens({ tab: { 50600: { MergeChargeView } } });
