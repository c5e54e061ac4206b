import { ungzip } from 'pako';
import { type AnimatedSprite, Container, Sprite, Texture, WebGLRenderer } from 'pixi.js';
import { heroes } from '../../resource/config/heroes';
import { fight } from '../../sandbox/fight';
import vip from '../../src/account/vip/module';
import battle from '../../src/battle/module';
import views from '../../src/battle/views';
import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import { configsOf, ctrlsOf, modelsOf, takeIn } from '../../src/core/module';
import { LayerManager } from '../../src/core/views/LayerManager';
import { clock, host, resources, skins, stage } from '../../src/engine';
import '../../src/engine/register';
import guide from '../../src/guide/module';
import hero from '../../src/hero/module';
import player from '../../src/player/module';
import { usePlatform } from '../../src/start/platform';
import { DebugPlatform } from '../../src/start/platforms/DebugPlatform';
import ui from '../../src/ui/module';
import type { Sides } from '../measure';
import { plainOf, remember } from './_plain';

/** Runs in the page: a fight of six against six, and the same picture from plain PixiJS objects. */
export const name = 'a frame of a battle';
export const limit = 1.3;
/** Few at once: the fight's next steps come between the rounds. */
export const calls = 5;

const BATTLE = 10020;
const FRAME_MS = 1000 / 60;
/** Small, so that time goes to the scene and not into filling pixels, which is the same for both. */
const ZOOM = 0.1;
const SIZE = { width: 720 * ZOOM, height: 1280 * ZOOM };
/** So often, in frames, a number or the trace of a blow comes or goes: the picture is put together anew. */
const COMES_AND_GOES = 6;
const modules = [ui, player, vip, hero, guide, battle];

async function startFight(): Promise<void> {
  const platform = new DebugPlatform();
  usePlatform(platform);
  platform.init();
  App.init();
  await resources.addManifest('/resource/default.res.json', '/resource/');
  await resources.loadGroup('preload');
  for (const part of ['default', 'hour']) skins.add(await resources.loadUrl(`/resource/${part}.thm.json`, 'json'));
  GameData.config = JSON.parse(new TextDecoder().decode(ungzip(new Uint8Array(await resources.load('config_bz')))));
  for (const module of [...modules, views]) takeIn(module);
  App.UserData.define(modelsOf(modules));
  for (const [, config] of configsOf(modules)) config.initConfig(GameData.config);
  for (const [id, Ctrl] of ctrlsOf(modules)) App.CtrlMgr.register(Number(id), new Ctrl());
  LayerManager.init();
  const game = document.body.appendChild(document.createElement('div'));
  game.id = 'game';
  game.style.cssText = `width: ${SIZE.width}px; height: ${SIZE.height}px`;
  await stage.start(host.createCanvas());
  stage.addChild(LayerManager.getLayer(LayerManager.Fight)!);
  clock.onTick(() => App.TimerManager.onEnterFrame());
  App.SoundManager.pause();
  const { avatar } = App.UserData;
  avatar.initAvatarData({ id: 1, n: '', l: 60, e: 0, rl: [], so: {}, stt: {} } as unknown as typeof avatar.avatarInfo);
  const team = (from: number) =>
    heroes.slice(from, from + 6).map(({ id }, index) => ({ id, lv: 60, sr: 5, p: index + 1 }));
  const [left, right] = [0, 30].map(from => ({ aid: from + 1, n: '', waves: [team(from)] }));
  App.ViewMgr.open(BATTLE, fight(left!, right!, { seed: 1 }));
}

/** So many milliseconds of the fight, as fast as the machine can; what it loads on the way may come. */
async function pass(ms: number): Promise<void> {
  for (let passed = 0; passed < ms; passed += FRAME_MS) {
    clock.advance(FRAME_MS);
    await new Promise(resolve => setTimeout(resolve));
  }
}

export async function prepare(): Promise<Sides> {
  await startFight();
  const view = App.ViewMgr.getOpenView(BATTLE)!;
  await new Promise(settled => setTimeout(settled, 3000));
  await pass(12_000);
  // In the thick of it: a blow has just landed, and its number rises.
  while (view.texiaoGp.numChildren < 2) await pass(FRAME_MS);
  remember(view);
  await pass(2 * FRAME_MS);
  const clips: AnimatedSprite[] = [];
  const moving: Container[] = [];
  const root = new Container({ scale: ZOOM });
  root.addChild(plainOf(view, clips, moving));
  const renderer = new WebGLRenderer();
  await renderer.init({ ...SIZE, backgroundAlpha: 0, antialias: false });
  document.body.appendChild(renderer.canvas as HTMLCanvasElement);
  const number = new Sprite(Texture.WHITE);
  let step = 0;
  const time = { deltaTime: 1 } as Parameters<AnimatedSprite['update']>[0];
  return {
    ours: () => clock.advance(FRAME_MS),
    plain() {
      for (const clip of clips) clip.update(time);
      step = (step + 1) % 100;
      for (const one of moving) one.position.set(one.position.x, step);
      if (step % COMES_AND_GOES === 0) number.parent ? root.removeChild(number) : root.addChild(number);
      renderer.render(root);
    },
  };
}
