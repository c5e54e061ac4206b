import { ColorMatrixFilter, Container, Graphics, Sprite } from 'pixi.js';
import type { Player } from '../../sandbox/answers';
import framework from '../../src/activity/module';
import { answers } from '../../src/activity/sandbox';
import windows from '../../src/activity/views';
import type { AnyActivity } from '../../src/common/activity/define';
import common from '../../src/common/module';
import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import type { ModuleManifest } from '../../src/core/module';
import { clock, type Display, Group, Shape, stage, TouchEvent } from '../../src/engine';
import player from '../../src/player/module';
import type { GameCfg } from '../../src/start/types';
import type { Button } from '../../src/ui';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { copies, maskLists, plainOf } from './_plain';
import { FRAME_MS, plainRenderer, ZOOM } from './_stage';

/** Compares the running game of an event to the same animation in plain PixiJS. Runs in the page. */

/** A game of an event, and how to play it. */
interface EventGame {
  activity: AnyActivity;
  screens: ModuleManifest | ModuleManifest[];
  /** Name of the request that starts the game, and its reply. */
  request: string;
  reply: object;
  /** Id of the window with the game, and the name of the button that starts it. */
  view: number;
  button: string;
  /** Id of the view that then shows the prize. */
  result?: number;
  /**
   * Minimum length of the game in frames. A round measures all of them, because the speed varies during a game, and
   * rounds with different parts could not be compared.
   */
  frames: number;
}

/** Time for pictures and effects to load. */
const LOADING_MS = 2500;
/** Time after which each of these games is certainly over. */
const OVER_MS = 3000;
const STEP_MS = 100;
/** Time before a measurement, in which the game starts. */
const SOON_MS = 4;

/** A player without any events. */
const NOBODY: Player = { record: {} as Player['record'], holdings: new Map(), state: {}, push() {} };

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

function* within(display: Display): Generator<Display> {
  yield display;
  if (display instanceof Group) for (const child of display.children) yield* within(child);
}

/** Returns hidden displays, because the game may show them later, so they need copies too. */
const hiddenParts = (view: Display) =>
  [...within(view)].filter(part => !part.visible && !(part instanceof Group) && part.parent?.visible);

/** A changed property: its owner, name and new value. */
type Change = [owner: object, key: string, value: unknown];

function looksOf({ pixi, visible }: Display, copy: Container): Change[] {
  const { position, scale } = copy;
  const looks: Change[] = [
    [position, 'x', pixi.x],
    [position, 'y', pixi.y],
    [scale, 'x', pixi.scale.x],
    [scale, 'y', pixi.scale.y],
    [copy, 'rotation', pixi.rotation],
    [copy, 'alpha', pixi.alpha],
    [copy, 'visible', visible],
  ];
  if (pixi instanceof Sprite) looks.push([copy, 'tint', pixi.tint], [copy, 'texture', pixi.texture]);
  return looks;
}

const replay = (changes: Change[]): void => {
  for (const [owner, key, value] of changes) (owner as Record<string, unknown>)[key] = value;
};

/** Records the changes of the copied displays in each frame. */
function record(frames: number): Change[][] {
  const all = () => [...copies].map(([display, copy]) => looksOf(display, copy));
  let before = all();
  replay(before.flat());
  return Array.from({ length: frames }, () => {
    clock.advance(FRAME_MS);
    const now = all();
    const changes = now.flatMap((looks, index) =>
      looks.filter(([, , value], property) => value !== before[index]![property]![2]),
    );
    before = now;
    return [...changes, ...foils.flatMap(foil => foil.takeChanges())];
  });
}

/** The copy of a foil that players scratch off. It gets the same holes as the foil in the game. */
class Foil {
  readonly pixi = new Graphics();
  #changes: Change[] = [[this, 'isWhole', true]];

  constructor(mask: Shape) {
    const { circle } = mask;
    mask.circle = (...place) => {
      this.#changes.push([this, 'newHole', place]);
      return circle.apply(mask, place);
    };
    this.pixi.position.copyFrom(mask.pixi.position);
  }

  /** Returns the changes since the last call. */
  takeChanges(): Change[] {
    return this.#changes.splice(0);
  }

  // Setters, because `replay` assigns the recorded changes.

  set isWhole(_: true) {
    this.pixi.clear();
  }

  set newHole([x, y, radius]: [number, number, number]) {
    this.pixi.circle(x, y, radius).fill(0xffffff);
  }
}
const foils: Foil[] = [];

/** Applies the masks and grey filters of a display to its copy. */
function dress({ mask, matrix }: Display, copy: Container): void {
  if (mask instanceof Shape) {
    const foil = new Foil(mask);
    foils.push(foil);
    copy.mask = copy.parent!.addChild(foil.pixi);
  }
  if (matrix) {
    const grey = new ColorMatrixFilter();
    grey.matrix = matrix as ColorMatrixFilter['matrix'];
    copy.filters = [grey];
  }
}

/** Prepares the comparison of a game. */
export async function compareGame({
  activity,
  screens,
  request,
  reply,
  view,
  button,
  result,
  frames,
}: EventGame): Promise<Sides> {
  await startGame(ZOOM);
  GameData.gameCfg = { resURL: '' } as GameCfg;
  enter([player, common, framework, windows, activity.module, ...[screens].flat()]);
  const { list } = answers[2101]!({}, NOBODY) as { list: { id: number }[] };
  App.UserData.activity.initActivityData({ list: list.filter(({ id }) => id === activity.rules.id) }, 2101);
  Object.assign(activity.proxy, { [request]: async () => reply });
  if (!activity.open()) throw new Error('the event did not open');
  const screen = App.ViewMgr.getOpenView(view) as unknown as Record<string, Button>;
  const begin = () => screen[button]!.emit(TouchEvent.TAP);
  const finish = () => {
    for (let passed = 0; passed < OVER_MS; passed += STEP_MS) clock.advance(STEP_MS);
    if (result) App.ViewMgr.close(result);
  };
  // The first game loads its resources.
  begin();
  await pause(LOADING_MS);
  finish();
  await pause(SOON_MS);
  begin();
  await pause(SOON_MS);
  clock.advance(FRAME_MS);
  const hidden = hiddenParts(stage);
  for (const part of hidden) part.visible = true;
  const root = new Container({ scale: ZOOM });
  root.addChild(plainOf(stage, [], []));
  for (const part of hidden) part.visible = false;
  for (const [display, copy] of copies) dress(display, copy);
  maskLists();
  const changes = record(frames);
  if (changes.filter(({ length }) => length > 0).length < frames / 10) throw new Error('nothing moves during the game');
  const renderer = await plainRenderer();
  let frame = 0;
  return {
    before(side) {
      if (side === 'plain') return;
      finish();
      setTimeout(begin, SOON_MS);
    },
    ours: () => clock.advance(FRAME_MS),
    plain() {
      frame = (frame + 1) % frames;
      replay(changes[frame]!);
      renderer.render(root);
    },
  };
}
