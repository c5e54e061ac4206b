import type { FightPanel, FightState } from '../../battle/BattleView';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { Component, type Label } from '../../engine';
import { HeroUtils } from '../../hero/HeroUtils';
import { withSkin } from '../../ui/withSkin';
import { checkpointsOf } from './mode';

const STARS = 3;
const STAR = 'com_img_xingxing3_png';

/** Panel beside a fight: how many generals may fall for each star, and the stars that are still possible. */
export class BattlePvailionModel extends withSkin(Component, 'BattlePvailionModelSkin') implements FightPanel {
  /** How many generals may fall, by number of stars. */
  starN: Record<number, number> = {};

  setData(storey: number, checkpoint: number): this {
    const row = checkpointsOf(storey).find(each => each.checkpoint === checkpoint);
    this.starN = Object.fromEntries(pairs(row?.starnumber).map(({ k: allowed, v: star }) => [star, allowed]));
    for (const [star, allowed] of Object.entries(this.starN)) {
      const line = (this as unknown as Record<string, Label | undefined>)[`lbStr${star}`];
      if (line) line.text = App.tr(19217, allowed + 1);
    }
    this.updataStar(0);
    return this;
  }

  follow({ lost }: FightState): void {
    this.updataStar(lost);
  }

  updataStar(fallen: number): void {
    const lit = Object.values(this.starN).filter(allowed => allowed >= fallen).length;
    HeroUtils.setImages2(this.grpStar, lit, STARS, STAR, STAR, true);
  }
}
