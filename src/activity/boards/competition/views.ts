import { competition } from './activity';
import { CompetitionMainView } from './CompetitionMainView';

export default competition.screens({ tab: { 46603: { CompetitionMainView } } });
