import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { defineModule } from '../core/module';
import { lineUps } from './contributions';
import { HeroConfig } from './HeroConfig';
import { HeroCtrl } from './HeroCtrl';
import { HeroFateConfig } from './HeroFateConfig';
import { HeroModel } from './HeroModel';
import { HeroProxy } from './HeroProxy';
import { RED_DOT_EVENTS } from './redDotEvents';

const HEROES_SYSTEM = 1;

/** Whether a general can be composed, or one in a line-up has an upgrade available. */
function isRed(): boolean {
  const { hero, bag } = App.UserData;
  if (!GameUtils.systemCanOpen(HEROES_SYSTEM, false)) return false;
  return (
    bag.shardRedPoint ||
    hero.getMergeHeroRed() ||
    lineUps()
      .heroes()
      .some(id => hero.getHeroRed(id))
  );
}

export default defineModule({
  configs: { HeroConfig, HeroFateConfig },
  ctrls: { 10011: HeroCtrl },
  models: { hero: HeroModel },
  loginRequests: {
    2500: () => HeroProxy.inst().load(),
    2600: () => HeroProxy.inst().equipLoad(),
    2630: () => HeroProxy.inst().soulLoad(),
    5871: () => HeroProxy.inst().fateLoad(),
  },
  itemChanges: {
    uh: heroes => App.UserData.hero.addHeroes(heroes),
    ue: totals => App.UserData.hero.updateEquips(totals),
    us: souls => App.UserData.hero.addSouls(souls),
  },
  reds: { heroes: { on: RED_DOT_EVENTS, test: isRed } },
  holdings: [{ from: 40_001, to: 44_999, count: id => App.UserData.hero.getEquipCount(id) }],
});
