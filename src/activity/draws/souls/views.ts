import { warriorSoul } from './activity';
import { WarriorSoulMainView } from './WarriorSoulMainView';

export default warriorSoul.screens({ tab: { 20123: { WarriorSoulMainView } } });
