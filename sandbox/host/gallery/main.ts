import { ungzip } from 'pako';
import '../../../src/engine/register';
import '../../../src/ui';
import { GameData } from '../../../src/core/GameData';
import { handIns } from '../../../src/core/handin';
import { configsOf } from '../../../src/core/module';
import { classes, host, resources, skins, stage } from '../../../src/engine';
import { modules } from '../../../src/modules';
import { gallery } from './gallery';

import.meta.glob(['./*.ts', '!./main.ts', '!./gallery.ts'], { eager: true });

const ROOT = '/resource/';

await stage.start(host.createCanvas());
await resources.addManifest(`${ROOT}start.res.json`, ROOT);
await resources.addManifest(`${ROOT}default.res.json`, ROOT);
const { files, atlas } = await resources.loadUrl(`${ROOT}default.res.json`, 'json');
gallery.resources = [...Object.keys(files), ...Object.keys(atlas)];
await Promise.all([resources.loadGroup('start'), resources.loadGroup('preload')]);
skins.add(await resources.loadUrl(`${ROOT}default.thm.json`, 'json'));
GameData.config = JSON.parse(new TextDecoder().decode(ungzip(new Uint8Array(resources.get('config_bz')))));
for (const module of modules) {
  if (module.classes) classes.add(module.classes);
  handIns.take(module);
}
for (const [, config] of configsOf(modules)) config.initConfig(GameData.config);

const names = [...gallery.pages.keys()];

function show(): void {
  const name = decodeURIComponent(location.hash.slice(1)) || names[0]!;
  stage.removeChildren();
  stage.addChild(gallery.pages.get(name)!());
}

document
  .querySelector('nav')!
  .append(...names.map(name => Object.assign(document.createElement('a'), { href: `#${name}`, textContent: name })));
addEventListener('hashchange', show);
show();
Object.assign(globalThis, { gallery: names });
