import { App } from '../../core/App';
import { GameUtils, type KV } from '../../core/GameUtils';
import { HeroConfig } from '../HeroConfig';
import { HeroProxy } from '../HeroProxy';
import { covered } from './costs';
import { strengthNow } from './strength';

const RESULT = 30111;

export const rankCost = (rank: number): KV[] => GameUtils.str2kv(HeroConfig.hero_rank[rank]?.cost);

/** Raises somebody's rank, and shows what it brought; answers whether it came about. */
export async function uprank(id: number): Promise<boolean> {
  const hero = App.UserData.hero.get(id);
  if (!hero || !covered(rankCost(hero.sg + 1), 'goods')) return false;
  const { power, stats } = strengthNow(id);
  const reply = await HeroProxy.inst().uprank(id);
  if (!reply?.sg) return false;
  App.ViewMgr.open(RESULT, id, power, stats);
  return true;
}
