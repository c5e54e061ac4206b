import { ActivityDropMainView } from './ActivityDropMainView';
import { activityDrop } from './activity';

export default activityDrop.screens({ tab: { 20146: { ActivityDropMainView } } });
