import { ungzip } from 'pako';
import { type AnimatedSprite, Container, WebGLRenderer } from 'pixi.js';
import city from '../../src/city/module';
import cityViews from '../../src/city/views';
import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import { configsOf, ctrlsOf, modelsOf, takeIn } from '../../src/core/module';
import { LayerManager } from '../../src/core/views/LayerManager';
import { clock, type Display, host, resources, skins, stage } from '../../src/engine';
import '../../src/engine/register';
import player from '../../src/player/module';
import { usePlatform } from '../../src/start/platform';
import { DebugPlatform } from '../../src/start/platforms/DebugPlatform';
import ui from '../../src/ui/module';
import type { Sides } from '../measure';
import { plainOf, remember } from './_plain';

/** Runs in the page: the city with all that moves in it, and the same picture from plain PixiJS objects. */
export const name = 'a frame of the city';
export const limit = 1.2;

const CITY = 20100;
const FRAME_MS = 1000 / 60;
/** Small, so that time goes to the scene and not into filling pixels, which is the same for both. */
const ZOOM = 0.1;
const SIZE = { width: 720 * ZOOM, height: 1280 * ZOOM };
/** Clouds and birds take about as long to cross the sky. */
const FLIGHT_MS = 30_000;
/** Until the last effect has come. */
const SETTLE_MS = 4000;

async function startGame(): Promise<Display> {
  const modules = [ui, player, city, cityViews];
  usePlatform(new DebugPlatform());
  App.init();
  await resources.addManifest('/resource/default.res.json', '/resource/');
  await resources.loadGroup('preload');
  for (const part of ['default', 'hour']) skins.add(await resources.loadUrl(`/resource/${part}.thm.json`, 'json'));
  GameData.config = JSON.parse(new TextDecoder().decode(ungzip(new Uint8Array(await resources.load('config_bz')))));
  for (const module of modules) takeIn(module);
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
  const view = App.ViewMgr.open(CITY)!;
  await new Promise(settled => setTimeout(settled, SETTLE_MS));
  clock.advance(FRAME_MS);
  return view;
}

export async function prepare(): Promise<Sides> {
  const view = await startGame();
  remember(view);
  for (let ms = 0; ms < SETTLE_MS; ms += FRAME_MS) clock.advance(FRAME_MS);
  const clips: AnimatedSprite[] = [];
  const moving: Container[] = [];
  const root = new Container({ scale: ZOOM });
  root.addChild(plainOf(view, clips, moving));
  const renderer = new WebGLRenderer();
  await renderer.init({ ...SIZE, backgroundAlpha: 0, antialias: false });
  document.body.appendChild(renderer.canvas as HTMLCanvasElement);
  let share = 0;
  const time = { deltaTime: 1 } as Parameters<AnimatedSprite['update']>[0];
  return {
    ours: () => clock.advance(FRAME_MS),
    plain() {
      for (const clip of clips) clip.update(time);
      share = (share + FRAME_MS / FLIGHT_MS) % 1;
      for (const one of moving) one.position.set(share * SIZE.width, share * SIZE.height);
      renderer.render(root);
    },
  };
}
