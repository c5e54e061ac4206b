import { openings } from 'virtual:openings';
import { EntranceType } from '../../src/common/activity/ActivityConst';
import { App } from '../../src/core/App';
import { later } from '../../src/core/boot/later';
import { GameEvent } from '../../src/core/EventMgr';
import { GameData } from '../../src/core/GameData';
import { FIELD } from '../../src/core/views/screens';
import { Display, Group, Label, List, stage } from '../../src/engine';

/** Goes about the game as a player does: for the address, and for the tools that look at screens. */

const CITY = 1;
const ACTIVITY_WINDOW = 20107;

const openKeys = () => App.ViewMgr.registeredKeys.filter(key => App.ViewMgr.isOpen(key));

/** Who sees everything waits for it. */
export const complete = (): boolean => {
  void later.come();
  return later.here;
};

/** What stands in the city by itself. */
const scenery = new Set(openKeys());

/** A kick or a lost connection ends at the start screen. */
export const isIn = (): boolean => App.SceneMgr.getCurrScene() === CITY && App.Socket.isConnecting;

/** Closes what has been opened since the arrival. */
export function goHome(): void {
  for (const key of openKeys()) if (!scenery.has(key)) App.ViewMgr.close(key);
}

/** The entrances of timed activities that are tabs of one window, by their views. */
function activityTabs(): Map<number, number> {
  const rows = Object.values(GameData.config['activity_entrance'] ?? {});
  const entrances = rows.filter(({ type }) => type === EntranceType.GROUP).map(({ id }) => Number(id));
  return new Map(
    entrances.flatMap(entrance =>
      App.UserData.activity
        .getLiveActivity(entrance)
        .flatMap(({ viewInfo }) => (viewInfo ? [[viewInfo.viewId, entrance] as const] : [])),
    ),
  );
}

/** Every place there is: windows, and the tabs of the activities' window. */
export const places = (): number[] =>
  [...new Set([...App.ViewMgr.registeredKeys, ...activityTabs().keys()])].sort((a, b) => a - b);

/** The tabs of an open window; those of activities are places of their own. */
export const tabsOf = (window: number): number[] =>
  window === ACTIVITY_WINDOW ? [] : (App.ViewMgr.getOpenView(window)?.viewDesc.subKeys ?? []);

/** Opens a tab of a window; answers whether it is open to this player, and was not before. */
export function turnTo(window: number, tab: number): boolean {
  if (App.ViewMgr.isOpen(tab)) return false;
  void App.ViewMgr.open(window, tab);
  return App.ViewMgr.isOpen(tab);
}

/** Tabs are known only while their window is open; their numbers lie near to its own. */
const NEAR = 40;
const windows = new Map<number, number>();

/** Opens a window; an activity's may be a tab of the window for all. */
function show(window: number, ...args: unknown[]): void {
  const entrance = activityTabs().get(window);
  if (entrance === undefined) void App.ViewMgr.open(window, ...args);
  else void App.ViewMgr.open(ACTIVITY_WINDOW, entrance, window, ...args);
}

/** Answers which window has a view as a tab: 0 for a window, and where none is found. */
export function windowOf(view: number): number {
  // As long as its window stands there a tab is known like a window.
  const around = openKeys().find(key => tabsOf(key).includes(view));
  if (around) return around;
  if (App.ViewMgr.isRegister(view) || activityTabs().has(view)) return 0;
  const distance = (key: number) => Math.abs(key - view);
  const near = places()
    .filter(key => !scenery.has(key))
    .sort((a, b) => distance(a) - distance(b));
  for (const key of near.slice(0, NEAR)) {
    if (windows.has(view)) break;
    show(key);
    for (const tab of tabsOf(key)) windows.set(tab, key);
    for (const shown of [key, ...(activityTabs().has(key) ? [ACTIVITY_WINDOW] : [])]) App.ViewMgr.close(shown);
  }
  return windows.get(view) ?? 0;
}

/** Without arguments come those that the view's module gives for a visit. */
export function open(view: number, ...given: unknown[]): void {
  const args = given.length ? given : (openings[view]?.() ?? []);
  if (args.length && args[0] === undefined) throw new Error(`${view} has nothing to show yet`);
  const window = windowOf(view);
  if (window) show(window, view, ...args);
  else show(view, ...args);
  if (!App.ViewMgr.isOpen(view)) void App.ViewMgr.open(view, ...args);
  if (!App.ViewMgr.isOpen(view)) throw new Error(`${view} did not open`);
  // Squads and carriage come only for who enters it as a scene.
  if (view === FIELD) App.EventMgr.event(GameEvent.SCENE_ENTER);
}

// ---- taps ------------------------------------------------------------------------------------------------------------

const childrenOf = (display: Display): readonly Display[] => (display instanceof Group ? display.children : []);

/** What is on show in something, the uppermost first. */
function* within(display: Display): Generator<Display> {
  if (!display.visible) return;
  for (const child of [...childrenOf(display)].reverse()) yield* within(child);
  yield display;
}

const first = <T>(all: Iterable<Display>, look: (display: Display) => T | undefined): T | undefined => {
  for (const display of all) {
    const found = look(display);
    if (found !== undefined) return found;
  }
  return undefined;
};

/** A part by its name in the skin; by a number a row of a list, or a child. */
function partOf(display: Display, name: string): Display | undefined {
  const index = Number(name);
  if (Number.isNaN(index)) {
    const part = (display as unknown as Record<string, unknown>)[name];
    return part instanceof Display && part.stage ? part : undefined;
  }
  const list = first(within(display), one => (one instanceof List ? one : undefined));
  return list ? list.getElementAt(index) : childrenOf(display)[index];
}

/** A path of names, like "list.0.btnBuy", or the words on what is to be found. */
function find(path: string): Display | undefined {
  const steps = path.split('.');
  const byName = first(within(stage), display => {
    let part: Display | undefined = display;
    for (const step of steps) part = part && partOf(part, step);
    return part;
  });
  return byName ?? first(within(stage), one => (one instanceof Label && one.text.includes(path) ? one : undefined));
}

/** Puts a finger on the middle of a part: whatever lies over it gets the tap, as it would a player's. */
export function tap(path: string): void {
  const part = find(path);
  if (!part) throw new Error(`nothing is called ${path}, and nothing says so`);
  const { x, y } = part.localToStage(part.width / 2, part.height / 2);
  stage.touches.rest();
  stage.touches.begin(0, x, y);
  stage.touches.end(0, x, y);
}
