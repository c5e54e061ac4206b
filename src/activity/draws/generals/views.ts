import { recommend } from './activity';
import { RecommendMainView } from './RecommendMainView';

export default recommend.screens({ tab: { 20127: { RecommendMainView } } });
