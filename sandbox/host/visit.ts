import { viewArgs } from 'virtual:view-args';
import { EntranceType } from '../../src/common/activity/ActivityConst';
import { App } from '../../src/core/App';
import { lazyLoader } from '../../src/core/boot/lazyLoader';
import { GameEvent } from '../../src/core/EventMgr';
import { GameData } from '../../src/core/GameData';
import { ui } from '../../src/core/ui';
import { BaseUiView } from '../../src/core/views/BaseUiView';
import { CITY as CITY_VIEW, FIELD } from '../../src/core/views/screens';
import { classes, Display, Group, Label, List, stage } from '../../src/engine';
import { LoginUtil } from '../../src/start/LoginUtil';
import { ButtonList } from '../../src/ui';
import { reaches } from './reach';

/** Goes about the game as a player does: for the address, and for the tools that look at screens. */

const CITY = 1;
const ACTIVITY_WINDOW = 20107;

const openKeys = () => App.ViewMgr.registeredKeys.filter(key => App.ViewMgr.isOpen(key));

/** Who sees everything waits for it. */
export const complete = (): boolean => {
  void lazyLoader.loadAll();
  return lazyLoader.isComplete;
};

/** What stands in the city by itself. */
const scenery = new Set(openKeys());

/** A kick or a lost connection ends at the start screen. */
export const isIn = (): boolean =>
  App.SceneMgr.getCurrScene() === CITY && App.Socket.isConnecting && !LoginUtil.LoginError;

const childrenOf = (display: Display): readonly Display[] => (display instanceof Group ? display.children : []);

/** What is on show in something, the uppermost first. */
function* within(display: Display): Generator<Display> {
  if (!display.visible) return;
  for (const child of [...childrenOf(display)].reverse()) yield* within(child);
  yield display;
}

/** Closes what has been opened since the arrival, and comes back to the city, for example after a battle. */
export function goHome(): void {
  if (!App.ViewMgr.isOpen(CITY_VIEW)) ui.switchTo(CITY_VIEW);
  for (const key of openKeys()) if (!scenery.has(key)) App.ViewMgr.close(key);
}

/** The timed activities that are tabs of one window, by their views: their entrance and the name of their class. */
function activityTabs(): Map<number, { entrance: number; name?: string }> {
  const rows = Object.values(GameData.config['activity_entrance'] ?? {});
  const entrances = rows.filter(({ type }) => type === EntranceType.GROUP).map(({ id }) => Number(id));
  return new Map(
    entrances.flatMap(entrance =>
      App.UserData.activity
        .getLiveActivity(entrance)
        .flatMap(({ viewInfo }) => (viewInfo ? [[viewInfo.viewId, { entrance, name: viewInfo.view }] as const] : [])),
    ),
  );
}

/** Every place there is: windows, and the tabs of the activities' window. */
export const places = (): number[] =>
  [...new Set([...App.ViewMgr.registeredKeys, ...activityTabs().keys()])].sort((a, b) => a - b);

/** The tabs of an open window; those of activities are places of their own. */
export const tabsOf = (window: number): number[] =>
  window === ACTIVITY_WINDOW ? [] : (App.ViewMgr.getOpenView(window)?.viewDesc.subKeys ?? []);

/** What the classes of windows with tabs offer, each in its own way. */
type Tabbed = BaseUiView & {
  openTab?: (tab: number, ...args: unknown[]) => unknown;
  openView?: (index: number, ...args: unknown[]) => unknown;
  indexOf?: (tab: number) => number;
};

/** The strip in a window that has a button for a tab. */
function stripWith(window: Display, tab: number): ButtonList | undefined {
  for (const one of within(window))
    if (one instanceof ButtonList && one.dataArray.source.some(({ view }) => view === tab)) return one;
  return undefined;
}

/** Opens a tab of an open window. Returns whether it is open to this player, and was not before. */
export function turnTo(window: number, tab: number, ...args: unknown[]): boolean {
  const { ViewMgr } = App;
  if (ViewMgr.isOpen(tab)) return false;
  void ViewMgr.open(window, tab, ...args);
  // Some windows count their tabs, or do not expect to be opened again.
  const view = ViewMgr.getOpenView(window) as Tabbed | undefined;
  if (!ViewMgr.isOpen(tab)) view?.openTab?.(tab, ...args);
  if (!ViewMgr.isOpen(tab) && view?.indexOf) view.openView?.(view.indexOf(tab), ...args);
  if (!ViewMgr.isOpen(tab) && view && !view.openTab) stripWith(view, tab)?.openSeclectView(tab, ...args);
  return ViewMgr.isOpen(tab);
}

/** The arguments that a view's module gives for a visit. */
function argumentsFor(view: number): unknown[] {
  const args = viewArgs[view]?.() ?? [];
  if (args.length && args[0] === undefined) throw new Error(`${view} has nothing to show yet`);
  return args;
}

/** Opens a window; an activity's may be a tab of the window for all. */
function show(window: number, ...args: unknown[]): void {
  const activity = activityTabs().get(window);
  if (activity) void App.ViewMgr.open(ACTIVITY_WINDOW, activity.entrance, window, ...args);
  else void App.ViewMgr.open(window, ...args);
}

/** Windows by the tabs that were found in them: tabs are registered only while their window is open. */
const windows = new Map<number, number>();

/** Whether views of this class have a group for tabs. */
const hasTabs = (name = ''): boolean => classes.get(name)?.prototype.getContainer !== BaseUiView.prototype.getContainer;

/** Notes the tabs of an open window, and those of its tabs. Of several windows with the same tab the nearest counts. */
function explore(window: number): void {
  for (const tab of tabsOf(window)) {
    const known = windows.get(tab);
    if (known === undefined || Math.abs(window - tab) < Math.abs(known - tab)) windows.set(tab, window);
    if (hasTabs(App.ViewMgr.classOf(tab)) && (App.ViewMgr.isOpen(tab) || turnTo(window, tab))) explore(tab);
  }
}

/** Opens windows with tabs until the view is found in one, and closes them again. Numbers of tabs lie near their window's. */
function search(view: number): void {
  const activities = activityTabs();
  const distance = (key: number) => Math.abs(key - view);
  const others = places()
    .filter(key => !App.ViewMgr.isOpen(key) && hasTabs(activities.get(key)?.name ?? App.ViewMgr.classOf(key)))
    .sort((a, b) => distance(a) - distance(b));
  for (const window of others) {
    if (windows.has(view)) return;
    try {
      show(window, ...argumentsFor(window));
      explore(window);
    } catch {
      // It has nothing to show to this player.
    }
    App.ViewMgr.close(window);
    if (activities.has(window)) App.ViewMgr.close(ACTIVITY_WINDOW);
  }
}

/** Returns the window that has a view as a tab: 0 for a window, and where none is found. */
export function windowOf(view: number): number {
  const around = openKeys().find(key => tabsOf(key).includes(view));
  if (around) return around;
  if (App.ViewMgr.isRegister(view) || activityTabs().has(view)) return 0;
  search(view);
  return windows.get(view) ?? 0;
}

/** Opens a view, a tab in its window. Without arguments it gets those that its module gives for a visit. */
export function open(view: number, ...given: unknown[]): void {
  const args = given.length ? given : argumentsFor(view);
  const window = windowOf(view);
  if (!window) show(view, ...args);
  else {
    if (!App.ViewMgr.isOpen(window)) open(window);
    // A tab that is locked for this player can be looked at all the same.
    if (!turnTo(window, view, ...args)) void App.ViewMgr.open(view, ...args);
  }
  if (!App.ViewMgr.isOpen(view)) throw new Error(`${view} did not open`);
  // Squads and carriage come only for who enters it as a scene.
  if (view === FIELD) App.EventMgr.event(GameEvent.SCENE_ENTER);
}

// ---- taps ------------------------------------------------------------------------------------------------------------

/** The list that a display is, or the outermost one in it: rows may have lists of their own. */
function listIn(display: Display): List | undefined {
  for (let level: readonly Display[] = [display]; level.length; level = level.flatMap(childrenOf)) {
    const list = level.find(one => one instanceof List);
    if (list) return list;
  }
  return undefined;
}

/** How far a list has to scroll until a row is in sight, in one direction. */
const scrollTo = (start: number, size: number, scrolled: number, room: number): number =>
  Math.min(start, Math.max(scrolled, start + size - room));

/** A row of a list, which is scrolled into sight first. */
function rowOf(list: List, index: number): Display | undefined {
  const row = list.getVirtualElementAt(index);
  if (!row) return undefined;
  list.scrollH = scrollTo(row.x, row.width, list.scrollH, list.width);
  list.scrollV = scrollTo(row.y, row.height, list.scrollV, list.height);
  return list.getElementAt(index);
}

/** A part by its name in the skin; by a number a row of a list, or a child. */
function partOf(display: Display, name: string): Display | undefined {
  const index = Number(name);
  if (!Number.isNaN(index)) {
    const list = listIn(display);
    return list ? rowOf(list, index) : childrenOf(display)[index];
  }
  const part = (display as unknown as Record<string, unknown>)[name];
  return part instanceof Display && part.stage ? part : undefined;
}

const middleOf = (part: Display) => part.localToStage(part.width / 2, part.height / 2);

/** Everything that a path of names like "list.0.btnBuy" leads to, the uppermost first, and then what has these words on it. */
function* called(path: string): Generator<Display> {
  const steps = path.split('.');
  for (const display of within(stage)) {
    const part = steps.reduce<Display | undefined>((part, step) => part && partOf(part, step), display);
    if (part) yield part;
  }
  for (const display of within(stage)) if (display instanceof Label && display.text.includes(path)) yield display;
}

/** Taps on the middle of the first part that can be reached there, as a player would. */
export function tap(path: string): void {
  stage.validateNow();
  const parts = [...called(path)];
  const part = parts.find(part => reaches(part, middleOf(part)));
  if (!part) {
    const problem = parts.length
      ? 'is hidden, covered or switched off'
      : 'is not there, neither as a name nor as words';
    throw new Error(`${path} ${problem}`);
  }
  const { x, y } = middleOf(part);
  stage.touches.rest();
  stage.touches.begin(0, x, y);
  stage.touches.end(0, x, y);
}
