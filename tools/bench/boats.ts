import { Container, Graphics } from 'pixi.js';
import boats, {
  DragonBoatEvent,
  DragonBoatProxy,
  dragonBoat,
  RACE_VIEW,
  type River,
} from '../../src/activity/games/boats/activity';
import screens from '../../src/activity/games/boats/views';
import framework from '../../src/activity/module';
import common from '../../src/common/module';
import { App } from '../../src/core/App';
import { Armature, clock, Group } from '../../src/engine';
import player from '../../src/player/module';
import ui from '../../src/ui/module';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { clipsIn, copies, plainOf, record, replay } from './_plain';
import { FRAME_MS, plainRenderer, ZOOM } from './_stage';

/** Compares a race on a river full of objects with the same sprites moved by plain PixiJS. Runs in the page. */
export const name = 'a frame of the boat race with 48 objects';
export const drawnLimit = 1.2;
/** The game also calculates the movements, in some hundredths of a millisecond. The copy only repeats them. */
export const limit = 3;
export const calls = 20;

const COUNTDOWN_MS = 3000;
/** Time for all effects to load. */
const LOADING_MS = 3000;
const ROWS = 12;

/** Types of the objects by distance and lane: 1 to 3 are obstacles, 4 an item. The boat's lane stays free. */
const river: River = Object.fromEntries(
  Array.from({ length: ROWS }, (_, row) => [8 + row * 4, { 0: 1, 1: 2, 3: 3, 4: 1 + (row % 4) }]),
);
/** The activity, with its remaining seconds (`rs`) and races (`cn`). */
const RUNNING = { id: 10_059, parVer: 1, actState: 1, rs: 9999, cn: 3 };
/** A race at its start: health, distance, collected items, speed, cooldown, and remaining uses of the skills. */
const race = () => ({ hp: 100, mt: 0, on: 0, sp: 10, scd: 0, use: { 1: 2, 2: 2, 3: 2, 4: 2 }, map: river });

/** Clips the copy at the edges of the window. Returns the moving light effects with their copies. */
function prepareCopies(): [slot: Container, copy: Container][] {
  const lights: [Container, Container][] = [];
  for (const [display, copy] of copies) {
    if (display instanceof Group && display.clip)
      copy.mask = copy.addChild(new Graphics().rect(0, 0, display.width, display.height).fill(0));
    if (display instanceof Armature)
      lights.push(...display.pixi.children.map((slot, index): [Container, Container] => [slot, copy.children[index]!]));
  }
  return lights;
}

const looksOf = ({ x, y, scale, alpha }: Container) => [x, y, scale.x, scale.y, alpha] as const;

function applyLooks(copy: Container, [x, y, scaleX, scaleY, alpha]: ReturnType<typeof looksOf>): void {
  copy.position.set(x, y);
  copy.scale.set(scaleX, scaleY);
  copy.alpha = alpha;
}

/** Restarts the race, and continues until the boat moves. */
function begin(): void {
  dragonBoat.model.updateActivityByServer({ ...RUNNING, game: race() }, 2209);
  App.EventMgr.event(DragonBoatEvent.BOAT_START);
  clock.advance(COUNTDOWN_MS);
  App.EventMgr.event(DragonBoatEvent.BOAT_MOVE_PUSH, { sp: 10 });
}

export async function prepare(): Promise<Sides> {
  await startGame(ZOOM);
  enter([ui, player, common, framework, dragonBoat.module, boats, screens]);
  dragonBoat.model.updateActivityByServer(RUNNING, 2101);
  Object.assign(dragonBoat.model, { isExist: true, openState: true });
  Object.assign(DragonBoatProxy.inst(), { boatStartReq: async () => ({}), boatReportReq() {}, boatCollideReq() {} });
  const view = App.ViewMgr.open(RACE_VIEW)!;
  // The first race only loads the effects.
  begin();
  await new Promise(settled => setTimeout(settled, LOADING_MS));
  begin();
  await new Promise(settled => setTimeout(settled, LOADING_MS));
  // Each row has four objects. Every fourth row contains an item, which is a picture instead of a clip.
  const seen = clipsIn(view);
  if (seen < 4 * ROWS - ROWS / 4) throw new Error(`only ${seen} objects in the river`);
  const root = new Container({ scale: ZOOM });
  root.addChild(plainOf(view, [], []));
  const lights = prepareCopies();
  const lightFrames: ReturnType<typeof looksOf>[][] = [];
  const frames = record(calls, () => {
    clock.advance(FRAME_MS);
    lightFrames.push(lights.map(([slot]) => looksOf(slot)));
  });
  if (frames.some(({ length }) => !length)) throw new Error('some frames of the river have no changes');
  const renderer = await plainRenderer();
  let frame = 0;
  return {
    before: side => side === 'ours' && begin(),
    ours: () => clock.advance(FRAME_MS),
    plain() {
      frame = (frame + 1) % frames.length;
      replay(frames[frame]!);
      for (const [index, [, copy]] of lights.entries()) applyLooks(copy, lightFrames[frame]![index]!);
      renderer.render(root);
    },
  };
}
