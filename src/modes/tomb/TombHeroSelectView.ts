import { ask, closeQuestion } from '../../common';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import type { Hero } from '../../hero/Hero';
import { HeroConfig } from '../../hero/HeroConfig';
import { HeroEvent } from '../../hero/HeroEvent';
import { HeroUtils } from '../../hero/HeroUtils';
import { DialogView, StringUtils, withSkin } from '../../ui';
import { Team } from '../shared/team';
import { enterTomb, numberSetting, tomb } from './mode';

/** Whether a general may not enter the tombs. The settings exclude one type of generals (`major`). */
const isExcluded = ({ tid }: Hero): boolean => HeroConfig.hero_base[tid]?.major === numberSetting('major');

/** Returns the player's generals, starting with the best. */
const candidates = (country: number): Hero[] =>
  App.UserData.hero
    .filterHeroList(undefined, undefined, country ? [country] : undefined)
    .filter(({ tid }) => HeroConfig.hero_base[tid])
    .sort((a, b) => HeroUtils.sort2(a.id, b.id));

/** Returns the best generals who are allowed, and no two of the same type. */
function best(): Hero[] {
  const team: Hero[] = [];
  for (const hero of candidates(0)) {
    if (team.length === numberSetting('heroNum')) break;
    if (!isExcluded(hero) && !team.some(({ tid }) => tid === hero.tid)) team.push(hero);
  }
  return team;
}

/** Choice of the generals for a run. */
export class TombHeroSelectView extends withSkin(DialogView, 'TombHeroSelectSkin', 'release_tomb') {
  protected override readonly dialog = { title: 6006 };

  override open(): void {
    super.open();
    this.scope.onEnd(closeQuestion);
    this.subTitle.text = App.tr(6005);
    this.btnOK.label = App.tr(6009);
    this.btnQuick.label = App.tr(6008);
    const team = new Team(this.scope, this, {
      places: numberSetting('heroNum'),
      heroes: candidates,
      refuses: (hero, others) => {
        if (isExcluded(hero)) return 6010;
        return others.some(({ tid }) => tid === hero.tid) ? 6011 : undefined;
      },
      changed: () => this.#showStrength(team.members),
    });
    this.scope.on(HeroEvent.EQUIP_COUNT_UPDATE, team.refresh, team);
    team.refresh();
    this.scope.tap(this.btnQuick, () => {
      const found = best();
      team.setMembers(found);
      ui.toast(App.tr(found.length ? 3415 : 3431));
    });
    this.scope.tap(this.btnOK, () => this.#enter(team));
  }

  #showStrength(heroes: Hero[]): void {
    const power = heroes.reduce((total, { id }) => total + App.UserData.hero.heroVo.get(id).getAllPower(), 0);
    this.labPower.text = App.tr(6007, StringUtils.getResourcesStr(power));
    this.btnOK.setBgGray(!heroes.length);
  }

  #enter({ places, members }: Team): void {
    const go = () =>
      this.scope.wait(tomb.proxy.enter(places.join(';')), reply => {
        if (!reply) return;
        this.closeSelf();
        // A player who has opened something else meanwhile continues from the hall.
        if (!App.ViewMgr.isReplyLate) enterTomb();
      });
    if (!members.length) ui.toast(App.tr(6055));
    else if (members.length < places.length) ask(App.tr(6012), go);
    else go();
  }
}
