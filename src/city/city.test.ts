import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { answers } from '../../sandbox/player';
import { play } from '../../sandbox/testing/play';
import { wearSkins } from '../../sandbox/testing/skins';
import type { EntranceIcon } from '../activity/ActivityModel';
import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { GameData } from '../core/GameData';
import { handIns } from '../core/handin';
import { screen } from '../core/screen';
import { BaseUiView } from '../core/views/BaseUiView';
import { GameViewStrategy } from '../core/views/GameViewStrategy';
import { LayerManager } from '../core/views/LayerManager';
import { classes, clock, type Display, type Group, stage, TouchEvent } from '../engine';
import { GuideUtil } from '../guide/GuideUtil';
import { AvatarProxy } from '../player/AvatarProxy';
import player from '../player/module';
import { platform, usePlatform } from '../start/platform';
import { DebugPlatform } from '../start/platforms/DebugPlatform';
import ui from '../ui/module';
import { CITY, type CityCtrl, FIELD } from './CityCtrl';
import type { CityView } from './CityView';
import city from './module';
import type { CityActItemRenderer } from './renderers';

wearSkins();
LayerManager.init();
App.ViewMgr.setViewStrategy(new GameViewStrategy());
const { Fight, UI_Main } = LayerManager;
for (const name of [Fight, UI_Main]) stage.addChild(LayerManager.getLayer(name)!);
usePlatform(new DebugPlatform());

class Plain extends BaseUiView {}
classes.add({ Plain });

/** The idle field as its module will bring it: it hides behind the city and stays open. */
class IdleCtrl extends BaseCtrl {
  enter(open: boolean): void {
    if (open || App.ViewMgr.isOpen(FIELD)) App.ViewMgr.open(FIELD);
  }
  exit(closes = false): void {
    if (closes) App.ViewMgr.close(FIELD);
    else App.ViewMgr.getOpenView(FIELD)?.setVisible(false);
  }
}

play([ui, player, { ctrls: { 10008: IdleCtrl } }, city], answers);
classes.add(city.classes!);
const HALL = 40001;
const WINDOW = 20103;
App.ViewMgr.register(FIELD, 'Plain', Fight);
App.ViewMgr.register(HALL, 'Plain', UI_Main);
App.ViewMgr.register(WINDOW, 'Plain', UI_Main);
clock.onTick(() => App.TimerManager.onEnterFrame());

let told: string[] = [];
screen.toast = text => told.push(text);
vi.spyOn(App.SoundManager, 'playClickEffect').mockImplementation(() => {});

const pass = (ms: number): void => {
  for (let left = ms; left > 0; left -= 50) clock.advance(50);
};
const openCity = (): CityView => App.ViewMgr.open<CityView>(CITY)!;
const unlock = (): void => {
  for (const row of Object.values(GameData.config['open_base']!))
    Object.assign(row, { hide: 0, openlv: 1, openday: 0, condition: -1 });
};

beforeEach(async () => {
  App.UserData.reset();
  await AvatarProxy.inst().loadReq();
  unlock();
  told = [];
});
afterEach(() => {
  App.ViewMgr.closeAll();
  delete (App.UserData as any).activity;
});

describe('scenes', () => {
  const switched = vi.fn();
  App.EventMgr.on('CITY_SWITCH', switched);
  const ctrl = () => App.CtrlMgr.getCtrl<CityCtrl>(10002)!;
  const open = () => [CITY, FIELD, WINDOW].filter(view => App.ViewMgr.isOpen(view));
  beforeEach(() => switched.mockClear());

  test.each([
    ['the city while it is there: nothing happens', [CITY, WINDOW], [CITY], [CITY, WINDOW], 0],
    ['the field, then back: it stays behind the city', [CITY, WINDOW], [FIELD, CITY], [CITY, FIELD], 2],
    ['the field again clears the windows over it', [FIELD, WINDOW], [FIELD], [FIELD], 1],
    ['a scene whose module opens it itself', [CITY, FIELD], [45000], [FIELD], 1],
  ])('%s', (_, before, targets, after, times) => {
    for (const view of before) App.ViewMgr.open(view);
    for (const target of targets) ctrl().switchTo(target);
    expect([open(), switched.mock.calls.length]).toEqual([after, times]);
  });

  test('a battle does not bring up a field that was never opened', () => {
    openCity();
    ctrl().switchTo(FIELD, false);
    expect(open()).toEqual([]);
  });

  test('nobody leaves the city for a map that is still to come', () => {
    openCity();
    ctrl().switchTo(47001);
    expect([open(), told]).toEqual([[CITY], ['功能暂未开放']]);
  });
});

describe('buildings', () => {
  const touch = (type: string, part: Display, x = NaN, y = NaN) => part.bubble(new TouchEvent(type, 0, x, y));

  test.each([
    ['a tap opens', [500, 400], [500, 400], true],
    ['a finger that trembles still taps', [500, 400], [503, 395], true],
    ['a drag that ends on it does not', [500, 400], [470, 400], false],
    ['a finger that slipped off still meant it', [500, 400], [NaN, NaN], true],
  ])('%s', (_, [x, y], [toX, toY], opens) => {
    const { yzgp } = openCity();
    touch(TouchEvent.BEGIN, yzgp, x, y);
    touch(TouchEvent.TAP, yzgp, toX, toY);
    expect(App.ViewMgr.isOpen(HALL)).toBe(opens);
  });

  test('every shut or unbuilt door says so, and the market keeps still where the channel has none', () => {
    GameData.config['open_base']![24].openlv = 999;
    const view = openCity();
    for (const door of [view.yzgp, view.bwcgp, view.xbgp]) touch(TouchEvent.TAP, door);
    vi.spyOn(platform, 'checkFuncON').mockReturnValueOnce(false);
    touch(TouchEvent.TAP, view.xsgp);
    expect([told.length, view.yzBtn.currentState, view.bwcBtn.currentState]).toEqual([3, 'lock', 'unlock']);
  });

  test('the tutorial holds the plates back, but not the news of market and tavern', () => {
    const rule = (event: string) => ({ on: [event], test: () => true });
    handIns.take({ reds: { 5: rule('A'), 7: rule('B'), 29: rule('C'), 10: rule('D'), 44: rule('D') } });
    const over = vi.spyOn(GuideUtil, 'finishRedPointMission').mockReturnValue(false);
    const view = openCity();
    const reds = () => [view.guoqiBtn.imgRed, view.jxgBtn.imgRed, view.xushiCan].map(part => part.visible);
    expect(reds()).toEqual([false, false, false]);
    expect(view.featuresList.rows.source.filter(({ red }) => red).map(({ sysid }) => sysid)).toEqual([10]);
    for (const event of ['A', 'B', 'C']) App.EventMgr.event(event);
    expect(reds()).toEqual([false, true, true]);
    over.mockReturnValue(true);
    App.EventMgr.event('AVATAR_UPDATE_PUSH');
    expect(reds()).toEqual([true, true, true]);
    over.mockRestore();
  });
});

describe('entrances', () => {
  const entry = (eId: number, more: Partial<EntranceIcon> = {}): EntranceIcon => ({
    ...{ eId, sortId: 1, viewId: 20107, isRed: true, icon: 'a_png', time: -1, name: '', special: false },
    ...more,
  });
  const offer = (list: EntranceIcon[]) => {
    (App.UserData as any).activity = { getShowHeadActivityIds: (row: number) => (row === 1 ? list : []) };
  };
  const iconsOf = (row: Group) =>
    row.children.slice(1).map(holder => (holder as Group).getChildAt(0) as CityActItemRenderer);

  test('the top row folds, and the channel shop stands last in it', () => {
    offer([entry(1), entry(2)]);
    const switches = vi.spyOn(platform, 'checkFuncON').mockReturnValue(true);
    const { actlist } = openCity();
    const ids = () => iconsOf(actlist).map(({ data }) => data.msg.eId);
    const toggle = (actlist.getChildAt(0) as Group).getChildAt(0)!;
    expect(ids()).toEqual([1, 2, 154]);
    toggle.emit(TouchEvent.TAP);
    expect([ids(), actlist.numChildren]).toEqual([[], 1]);
    toggle.emit(TouchEvent.TAP);
    expect(ids()).toEqual([1, 2, 154]);
    switches.mockReturnValue(false);
    offer([]);
    App.EventMgr.event('ACTIVITY_UPDATE_CITYVIEW');
    expect(actlist.numChildren).toBe(0);
    switches.mockRestore();
  });

  test('a time that runs out asks for fresh entrances, once', () => {
    offer([entry(1, { time: 2 })]);
    const { actlist } = openCity();
    const asked = vi.fn();
    App.EventMgr.on('ACTIVITY_UPDATE_CITYVIEW', asked);
    const [icon] = iconsOf(actlist);
    expect(icon!.time.visible).toBe(true);
    pass(4000);
    expect(asked).toHaveBeenCalledTimes(1);
    App.EventMgr.off('ACTIVITY_UPDATE_CITYVIEW', asked);
  });
});

test('a hundred visits leave nothing behind', async () => {
  const moving = new Map<unknown, Set<unknown>>();
  const [animate, still] = [clock.animate.bind(clock), clock.still.bind(clock)];
  vi.spyOn(clock, 'animate').mockImplementation((...call) => {
    moving.set(call[1], (moving.get(call[1]) ?? new Set()).add(call[0]));
    animate(...call);
  });
  vi.spyOn(clock, 'still').mockImplementation((...call) => {
    moving.get(call[1])?.delete(call[0]);
    if (!moving.get(call[1])?.size) moving.delete(call[1]);
    still(...call);
  });
  const bound = vi.spyOn(App.EventMgr, 'on');
  const freed = vi.spyOn(App.EventMgr, 'off');
  const view = openCity();
  const parts = view.mapct.numChildren;
  const ticks = vi.spyOn(view, 'onlineGiftCutDown');
  App.ViewMgr.close(CITY);
  const visit = () => {
    openCity();
    pass(100);
    App.ViewMgr.close(CITY);
  };
  for (let i = 0; i < 100; i++) visit();
  expect(openCity()).toBe(view);
  expect(view.mapct.numChildren).toBe(parts);
  App.ViewMgr.close(CITY);
  await Promise.resolve();
  expect(moving.size).toBe(0);
  expect(freed.mock.calls.length).toBe(bound.mock.calls.length);
  ticks.mockClear();
  pass(3000);
  expect(ticks).not.toHaveBeenCalled();
  vi.restoreAllMocks();
});
