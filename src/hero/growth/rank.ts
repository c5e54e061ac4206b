import { App } from '../../core/App';
import type { Group } from '../../engine';
import { HeroConfig } from '../HeroConfig';
import { HeroProxy } from '../HeroProxy';
import { HeroUtils } from '../HeroUtils';
import { rankCost } from '../levels';
import { payStep } from './costs';
import { strengthNow } from './strength';

const RESULT_VIEW = 30111;
export const RANK_MARKS = { on: 'com_img_wuhaa_png', off: 'com_img_wuhbb_png' };

/** Returns the highest rank at a star. */
export const maxRankAt = (star: number): number => HeroConfig.hero_star[star]?.rankmax ?? 1;

/** Shows a mark for each rank that the star allows. The marks of reached ranks are lit. */
export const showRanks = (group: Group, rank: number, star: number): Group =>
  HeroUtils.setImages2(group, rank, maxRankAt(star), RANK_MARKS.on, RANK_MARKS.off);

/** Raises a general's rank, and shows the result. */
export function uprank(id: number): void {
  const hero = App.UserData.hero.get(id);
  if (!hero) return;
  payStep(rankCost(hero.sg + 1), async () => {
    const { power, stats } = strengthNow(id);
    const reply = await HeroProxy.inst().uprank(id);
    if (reply?.sg) App.ViewMgr.open(RESULT_VIEW, id, power, stats);
  });
}
