import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import { modelsOf, registerModule } from '../../src/core/module';
import { clock, type Group, resources, skins } from '../../src/engine';
import type { MatchRankView } from '../../src/modes/ladderMatch/boards';
import { match } from '../../src/modes/ladderMatch/mode';
import ladder from '../../src/modes/ladderMatch/views';
import type { CommonListBase } from '../../src/ui';
import type { Sides } from '../measure';
import { FRAME_MS } from './_stage';
import { prepare as prepareRoster } from './roster';

/** Opens a ranking of 100 opponents with line-ups, compared with a roster of 500 generals. Runs in the page. */
export const name = 'a ranking of 100 opponents with their line-ups opened and scrolled';
export const limit = 1.2;
export const calls = 5;

/** Id of the view. */
const BOARD = 47407;
const RIVALS = 100;
const FRAMES = 6;
const STEP = 90;
const PLACES = [1, 2, 3, 4, 5, 6];

/** Returns rows of the ranking: place, id, name, server, points, power and line-up. */
function rivals() {
  const tids = Object.keys(GameData.config['hero_base']!).map(Number);
  const lineUp = (rival: number) =>
    Object.fromEntries(PLACES.map(place => [place, { tid: tids[(rival * 5 + place) % tids.length]!, lv: 80, sr: 5 }]));
  return Array.from({ length: RIVALS }, (_, index) => ({
    r: index + 1,
    i: index + 1,
    n: `主公${index}`,
    sn: '虎牢关',
    ms: 2000 - index,
    p: 900_000 - index,
    zr: lineUp(index),
  }));
}

export async function prepare(): Promise<Sides> {
  const { ours: plain } = await prepareRoster();
  skins.add(await resources.loadUrl('/resource/later.thm.json', 'json'));
  for (const module of [match.module, ladder]) registerModule(module);
  App.UserData.define(modelsOf([match.module]));
  // The list gets its rows directly, as if the server had already replied.
  Object.assign(match.proxy, { ranks: () => new Promise(() => {}) });
  const all = rivals();
  const ours = () => {
    const view = App.ViewMgr.open(BOARD) as MatchRankView | undefined;
    const list = (view?.grpList as Group | undefined)?.children[0] as CommonListBase | undefined;
    if (!list) throw new Error('the ranking did not open');
    list.refreshList(all);
    for (let frame = 0; frame < FRAMES; frame++) {
      list.itemList.scrollV = frame * STEP;
      clock.advance(FRAME_MS);
    }
    App.ViewMgr.close(BOARD);
  };
  return { ours, plain };
}
