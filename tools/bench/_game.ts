import { App } from '../../src/core/App';
import { unpackTables } from '../../src/core/boot/packed';
import { type ModuleManifest, modelsOf, registerModule, startModules } from '../../src/core/module';
import { LAYERS, LayerManager, type LayerName } from '../../src/core/views/LayerManager';
import { clock, resources, skins, stage } from '../../src/engine';
import '../../src/engine/register';
import { usePlatform } from '../../src/start/platform';
import { DebugPlatform } from '../../src/start/platforms/DebugPlatform';
import '../../src/ui';
import { openStage } from './_stage';

/**
 * Starts the game on a small stage with its pictures, skins and tables. Runs in the page. To measure single frames, use
 * a tiny zoom, so that the time is spent on the scene instead of filling pixels.
 */
export async function startGame(zoom = 0.5): Promise<void> {
  await openStage(zoom);
  await resources.addManifest('/resource/default.res.json', '/resource/');
  await resources.loadGroup('preload');
  for (const theme of ['default', 'hour', 'later'])
    skins.add(await resources.loadUrl(`/resource/${theme}.thm.json`, 'json'));
  for (const tables of ['config_bz', 'more_bz']) await unpackTables(await resources.load(tables));
}

/** A player to whom all systems are open, because of the level (`l`) and the days since the server opened (`od`). */
const PLAYER = { id: 1, n: '', time: Date.now(), l: 100, od: 100, rl: {}, so: {}, stt: {} };

/** Logs a player in with some of the modules. Other layers than the given ones are not drawn. */
export function enter(modules: ModuleManifest[], record: object = PLAYER, layers: readonly LayerName[] = LAYERS): void {
  usePlatform(new DebugPlatform());
  App.init();
  clock.onTick(() => App.TimerManager.onEnterFrame());
  LayerManager.init();
  for (const layer of layers) stage.addChild(LayerManager.getLayer(layer)!);
  for (const module of modules) registerModule(module);
  startModules(modules);
  App.UserData.define(modelsOf(modules));
  App.UserData.avatar.initAvatarData(record as never);
}
