import city from '../../src/city/module';
import cityViews from '../../src/city/views';
import guide from '../../src/guide/module';
import guideViews from '../../src/guide/views';
import today from '../../src/idle/today/module';
import todayViews from '../../src/idle/today/views';
import player from '../../src/player/module';
import ui from '../../src/ui/module';

/** Modules whose parts are visible in the city. Runs in the page. */
export const cityModules = [ui, player, guide, guideViews, today, todayViews, city, cityViews];
