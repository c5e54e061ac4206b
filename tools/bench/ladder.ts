import { doubleDrop } from '../../src/activity/festivals/doubleDrop/activity';
import doubleDropViews from '../../src/activity/festivals/doubleDrop/views';
import battle from '../../src/battle/module';
import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import { clock, HOUR_MS } from '../../src/engine';
import book from '../../src/growth/books/module';
import artifact from '../../src/hero/gear/artifacts/module';
import hero from '../../src/hero/module';
import type { CampTrialLevelView } from '../../src/modes/factionTrial/levels';
import more, { campTrial, type Level } from '../../src/modes/factionTrial/mode';
import trialViews from '../../src/modes/factionTrial/views';
import bag from '../../src/player/bag/module';
import player from '../../src/player/module';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { FRAME_MS } from './_stage';

/** Opens a ladder of 1,000 stages at the player's stage, half way up, compared with one of 20. Runs in the page. */
export const name = 'a ladder of 1,000 stages opened at the current one';
export const limit = 1.2;
export const calls = 5;

/** Id of the view. */
const LADDER = 43_201;
const FACTION = 1;
const FRAMES = 4;

/** Returns a ladder that repeats the same stage. */
function ladderOf(count: number): Record<number, Level> {
  const stage = Object.values(GameData.config['practice_base']!)[0]!;
  return Object.fromEntries(
    Array.from({ length: count }, (_, index) => [index + 1, { ...stage, id: index + 1, storey: index + 1 }]),
  );
}

export async function prepare(): Promise<Sides> {
  await startGame();
  enter([
    player,
    bag,
    artifact,
    book,
    battle,
    hero,
    campTrial.module,
    more,
    doubleDrop.module,
    doubleDropViews,
    trialViews,
  ]);
  const open = (count: number) => {
    const stages = ladderOf(count);
    const current = count / 2;
    return () => {
      GameData.config['practice_base'] = stages;
      campTrial.applyRecord({ ct: 5, location: { [FACTION]: current }, time: { [FACTION]: HOUR_MS } });
      App.ViewMgr.open(LADDER, FACTION);
      for (let frame = 0; frame < FRAMES; frame++) clock.advance(FRAME_MS);
      const { listLevel } = App.ViewMgr.getOpenView(LADDER) as CampTrialLevelView;
      if (!(listLevel.getChildAt(0) as unknown as { getScrollV(): number }).getScrollV())
        throw new Error('the ladder opened at its first stage');
      App.ViewMgr.close(LADDER);
    };
  };
  return { ours: open(1000), plain: open(20) };
}
