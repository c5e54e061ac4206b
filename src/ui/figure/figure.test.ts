import { Texture, TextureSource } from 'pixi.js';
import { beforeAll, expect, test, vi } from 'vitest';
import { tables } from '../../../testing/play';
import { registerSkins } from '../../../testing/skins';
import { GameData } from '../../core/GameData';
import { registerModule } from '../../core/module';
import { Scope } from '../../core/scope';
import { ResourceUtils } from '../../core/services/effects';
import { ui } from '../../core/ui';
import { clock, Group, resources, Stage } from '../../engine';
import uiModule from '../module';
import { ModelStatus, ModelUnit } from './ModelUnit';
import { figureSheets } from './sheets';
import { standFigure } from './stand';

const stage = new Stage();
const [SKIN, OTHER_SKIN] = [101, 102];

beforeAll(() => {
  GameData.config = tables();
  registerSkins();
});

const newGroup = (): Group =>
  stage.addChild(new Group()).addChild(Object.assign(new Group(), { width: 100, height: 150 }));

/** Waits until figures that have left can be used again. */
const waitForPool = () => {
  for (let i = 0; i < 25; i++) clock.advance(50);
};

test('a screen that closes removes its own figure, not one that is used elsewhere by now', () => {
  const [here, there] = [newGroup(), newGroup()];
  const scope = new Scope();
  const first = standFigure(scope, here, SKIN);
  const second = standFigure(scope, here, OTHER_SKIN);
  expect([here.numChildren, second.parent === here]).toEqual([1, true]);
  waitForPool();
  expect(standFigure(new Scope(), there, SKIN) === first).toBe(true);
  scope.clear();
  expect([here.numChildren, there.numChildren]).toEqual([0, 1]);
});

test('a screen that opens again does not take its old figure back, which may be used elsewhere by now', () => {
  const group = newGroup();
  const figure = standFigure(new Scope(), group, SKIN);
  const screen = group.parent!;
  screen.removeFromParent();
  waitForPool();
  expect(group.numChildren).toBe(0);
  const again = standFigure(new Scope(), newGroup(), SKIN);
  stage.addChild(screen);
  expect([again === figure, again.parent === group]).toEqual([true, false]);
});

/** Gives a figure a sheet of one picture, and returns the figure's skin. */
function giveSheet(kind: string, labels: Record<string, [number, number]> = {}): string {
  const [skin, { id, picture }] = Object.entries(GameData.config.skin_base!)[0]!;
  const name = `${id}_${picture}_${kind}_u`;
  const files = { [`${name}_json`]: ['json', kind], [`${name}_png`]: ['image', kind] };
  const sheet = { clips: { ani: { fps: 10, frames: [['0', 0, 0]], labels } }, res: { 0: [0, 0, 1, 1] } };
  resources.fetcher = {
    bytes: async () => new TextEncoder().encode(JSON.stringify(sheet)).buffer as ArrayBuffer,
    picture: async () => new Texture({ source: new TextureSource() }),
  };
  resources.add({ files } as Parameters<typeof resources.add>[0]);
  return skin;
}

test('a figure that is hit before its pictures have loaded plays its stand animation afterwards', async () => {
  const { fetcher } = resources;
  const skin = giveSheet('stand');
  ui.fighting = () => true;
  const unit = stage.addChild(new ModelUnit());
  unit.initModel(ModelStatus.BATTLE, skin, 1);
  unit.doAction('attacked');
  clock.advance(100);
  await unit.loadPromise;
  expect(unit.movieClip!.isPlaying).toBe(true);
  ui.fighting = () => false;
  resources.fetcher = fetcher;
});

test('pictures that no figure uses any more are freed after a while', () => {
  const released = vi.spyOn(resources, 'release').mockReturnValue(true);
  figureSheets.hold('a');
  figureSheets.hold('a');
  figureSheets.letGo('a');
  clock.advance(200_000);
  figureSheets.sweep();
  expect(released).not.toHaveBeenCalled();
  figureSheets.letGo('a');
  figureSheets.sweep();
  expect(released).not.toHaveBeenCalled();
  clock.advance(200_000);
  figureSheets.sweep();
  expect(released.mock.calls.flat()).toEqual(['a_png', 'a_json']);
  released.mockRestore();
});

test('pictures of attacks stay loaded as long as a figure may need them, however rarely it shows them', async () => {
  registerModule(uiModule);
  resources.add({ files: { blows_png: ['image', 'blows'] } });
  const { fetcher } = resources;
  resources.fetcher = { ...fetcher, picture: async () => new Texture({ source: new TextureSource() }) };
  figureSheets.hold('blows');
  await resources.load('blows_png');
  const utils = new ResourceUtils();
  for (let sweeps = 0; sweeps < 3; sweeps++) {
    clock.advance(24_000);
    utils.destroyRes();
  }
  expect(resources.isLoaded('blows_png')).toBe(true);
  figureSheets.letGo('blows');
  clock.advance(200_000);
  figureSheets.sweep();
  expect(resources.isLoaded('blows_png')).toBe(false);
  resources.fetcher = fetcher;
});

test('the weapon of a fallen figure keeps its picture for as long as it lies there', async () => {
  const { fetcher } = resources;
  const skin = giveSheet('attack', { relic: [0, 0] });
  const { id, picture } = GameData.config.skin_base![skin]!;
  const isHeld = () => figureSheets.isHeld(`${id}_${picture}_attack_u_png`);
  const unit = stage.addChild(new ModelUnit());
  unit.initModel(ModelStatus.BATTLE, skin, 1);
  await unit.armed();
  const weapon = stage.addChild(unit.relic()!);
  unit.removeFromParent();
  expect(isHeld()).toBe(true);
  weapon.removeFromParent();
  expect(isHeld()).toBe(false);
  resources.fetcher = fetcher;
});
