import { App } from '../../core/App';
import { by, DialogView, listIn, withSkin } from '../../ui';
import { factionName } from './plains';
import { CentralPlainsEndItemRender, type Ranked } from './rankViews';
import type { PlainsEnd } from './types';

/** Result of the war: the four factions in order, and the ranking of players. */
export class CentralPlainsEndView extends withSkin(DialogView, 'CentralPlainsEndSkin') {
  protected override readonly dialog = { title: 14439 };

  override open({ cl = [], rank: { me, allPage, as = [] } = {} }: PlainsEnd = {}): void {
    super.open();
    const factions = [...cl].sort(by(({ r }) => r));
    for (const [index, label] of [this.first, this.second, this.third, this.four].entries())
      label.text = App.tr(14440 + index, factionName(factions[index]?.con));
    this.rank.text = App.tr(14444);
    this.na.text = App.tr(14445);
    this.ig.text = App.tr(14446);
    this.camp.text = App.tr(14447);
    this.myig.text = me ? App.tr(14448, me.p, me.r > 0 ? me.r : App.tr(14469)) : App.tr(14448, 0, 0);
    const players = allPage ? as.map((player): Ranked => ({ rank: player.r, player })) : [];
    listIn<Ranked>(this.scope, this.listgp, { row: CentralPlainsEndItemRender }).refreshList(players);
  }
}
