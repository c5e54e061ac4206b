import { heroesActivity } from './activity';
import { HeroesActivityMainView } from './HeroesActivityMainView';

export default heroesActivity.screens({ window: { 20122: { HeroesActivityMainView } } });
