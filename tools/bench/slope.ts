import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import { clock, HOUR_MS, resources } from '../../src/engine';
import slope, { changbanpo, SlopePhase } from '../../src/modes/slope/mode';
import type { Camp, Squad } from '../../src/modes/slope/types';
import views from '../../src/modes/slope/views';
import bag from '../../src/player/bag/module';
import player from '../../src/player/module';
import ui from '../../src/ui/module';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { compareAnimation, waitForClips } from './_plain';
import { FRAME_MS, ZOOM } from './_stage';

/** Compares the slope with 120 moving squads with the same sprites moved by plain PixiJS. Runs in the page. */
export const name = 'a frame of the slope with 120 squads';
export const drawnLimit = 1.2;
/** Limit for the game's own work. In each frame, the game moves more parts of a squad than the copy. */
export const limit = 3;
/** A step takes a squad three times as many frames, so all squads move during the whole measurement. */
export const calls = 20;

/** Id of the view. */
const FIELD = 45000;
const LANES = [1, 2, 3];
const ROWS = 20;
const BARS = ['com_bar_tyxt01_png', 'com_bar_tyxt02_png'];
const SQUADS = 2 * LANES.length * ROWS;

const squad = (aid: number): Squad => ({ aid, name: `第${aid}队`, svrName: '', hp: (1 + (aid % 10)) / 10 });

/** Returns camp `c` with squads in all rows of all lanes. `mira` is its morale, and `s` the number of a lane. */
const camp = (c: number, ahead: number): Camp => {
  const row = (s: number, index: number) => [index + ahead, squad(c * 1000 + s * 100 + index)];
  const lane = (s: number) => ({
    c,
    s,
    an: ROWS,
    pvo: Object.fromEntries(Array.from({ length: ROWS }, (_, index) => row(s, index))),
  });
  return { c, svrn: ['虎牢关'], mira: 1000, rvo: Object.fromEntries(LANES.map(s => [s - 1, lane(s)])) };
};

let ahead = 0;
/** Moves all squads one row forward, or back again. */
function march(): void {
  ahead = 1 - ahead;
  changbanpo.applyRecord({ coures: { 1: camp(1, ahead), 2: camp(2, ahead) } });
  // This frame handles the commands themselves, which come only once a second.
  clock.advance(FRAME_MS);
}

export async function prepare(): Promise<Sides> {
  await startGame(ZOOM);
  // The pictures must be loaded before the copy is made, or the copy would be simpler than the original.
  await Promise.all(BARS.map(picture => resources.load(picture)));
  enter([ui, player, bag, changbanpo.module, slope, views]);
  GameData.config['changbanpo_init']!['runningNumber']!.value = String(ROWS);
  // Remaining time, the player's camp, and the type of the battle.
  changbanpo.applyRecord({ s: SlopePhase.RUNNING, c: HOUR_MS, bc: 1, ty: 4 });
  changbanpo.data.isInCbp = true;
  const field = App.ViewMgr.open(FIELD)!;
  march();
  await waitForClips(field.grpMap, SQUADS);
  for (let frame = 0; frame < 2 * calls; frame++) clock.advance(FRAME_MS);
  return { ...(await compareAnimation(field, calls, { begin: march })), before: march };
}
