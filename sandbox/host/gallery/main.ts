import '../../../src/engine/register';
import '../../../src/ui';
import { App } from '../../../src/core/App';
import { unpackTables } from '../../../src/core/boot/packed';
import { contributions } from '../../../src/core/contributions';
import { GameData } from '../../../src/core/GameData';
import { configsOf } from '../../../src/core/module';
import { GameViewStrategy } from '../../../src/core/views/GameViewStrategy';
import { LAYERS, LayerManager } from '../../../src/core/views/LayerManager';
import { classes, clock, host, resources, skins, stage } from '../../../src/engine';
import { allModules as modules } from '../../../src/lazyModules';
import { usePlatform } from '../../../src/start/platform';
import { DebugPlatform } from '../../../src/start/platforms/DebugPlatform';
import type { GameCfg } from '../../../src/start/types';
import { gallery } from './gallery';

import.meta.glob(['./*.ts', './*.tsx', '!./main.ts', '!./gallery.ts'], { eager: true });

const ROOT = '/resource/';

await stage.start(host.createCanvas());
await resources.addManifest(`${ROOT}start.res.json`, ROOT);
await resources.addManifest(`${ROOT}default.res.json`, ROOT);
const { files, atlas } = await resources.loadUrl(`${ROOT}default.res.json`, 'json');
gallery.resources = [...Object.keys(files), ...Object.keys(atlas)];
await Promise.all(['start', 'preload', 'text_all'].map(group => resources.loadGroup(group)));
for (const part of ['default', 'hour', 'later']) skins.add(await resources.loadUrl(`${ROOT}${part}.thm.json`, 'json'));
for (const tables of ['config_bz', 'more_bz']) await unpackTables(await resources.load(tables));
for (const module of modules) {
  if (module.classes) classes.add(module.classes);
  contributions.add(module);
}
for (const [, config] of configsOf(modules)) config.initConfig(GameData.config);

usePlatform(new DebugPlatform());
GameData.gameCfg = { resURL: '/' } as GameCfg;
clock.onTick(() => App.TimerManager.onEnterFrame());
LayerManager.init();
App.ViewMgr.setViewStrategy(new GameViewStrategy());

const names = [...gallery.pages.keys()];

function show(): void {
  const name = decodeURIComponent(location.hash.slice(1)) || names[0]!;
  App.ViewMgr.closeAll();
  stage.removeChildren();
  stage.addChild(gallery.pages.get(name)!());
  for (const layer of LAYERS) stage.addChild(LayerManager.getLayer(layer)!);
}

document
  .querySelector('nav')!
  .append(...names.map(name => Object.assign(document.createElement('a'), { href: `#${name}`, textContent: name })));
addEventListener('hashchange', show);
show();
Object.assign(globalThis, { gallery: names });
