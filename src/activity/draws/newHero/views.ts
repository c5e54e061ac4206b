import { newHeroCome } from './activity';
import { claims, NewHeroComeView } from './NewHeroComeView';

export default newHeroCome.screens({ tab: { 45700: { NewHeroComeView } }, milestoneClaims: [claims] });
