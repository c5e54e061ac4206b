import type { FightPanel, FightState } from '../../battle/BattleView';
import { meets } from '../../battle/layout/conditions';
import { App } from '../../core/App';
import { Component } from '../../engine';
import { UIUtils } from '../../ui/UIUtils';
import { withSkin } from '../../ui/withSkin';
import { stageRow } from './mode';

/** Shows the condition of a gate (`passHero`) besides victory during the fight. It turns grey while it is not met. */
export class BattlePassHeroModel extends withSkin(Component, 'BattlePassHeroModelSkin') implements FightPanel {
  #victory = '';

  setData(stage: number): this {
    const { explain = '', victory = '' } = stageRow(stage) ?? {};
    this.lbStr.text = App.tr(21923);
    this.lbWin.text = explain;
    this.#victory = victory;
    return this;
  }

  follow(state: FightState): void {
    this.updateLab(meets(this.#victory, state));
  }

  updateLab(met: boolean): void {
    UIUtils.setGrayFilter(this.lbWin, !met);
  }
}
