import { ungzip } from 'pako';
import battle from '../../src/battle/module';
import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import { configsOf, modelsOf, takeIn } from '../../src/core/module';
import { LAYERS, LayerManager } from '../../src/core/views/LayerManager';
import { clock, host, resources, skins, stage } from '../../src/engine';
import '../../src/engine/register';
import hero from '../../src/hero/module';
import type { CampTrialLevelView } from '../../src/modes/factionTrial/levels';
import more, { campTrial, type Level } from '../../src/modes/factionTrial/mode';
import trialViews from '../../src/modes/factionTrial/views';
import artifact from '../../src/player/artifact/module';
import bag from '../../src/player/bag/module';
import book from '../../src/player/book/module';
import player from '../../src/player/module';
import { usePlatform } from '../../src/start/platform';
import { DebugPlatform } from '../../src/start/platforms/DebugPlatform';
import '../../src/ui';
import type { Sides } from '../measure';

/** Runs in the page: a ladder of 1,000 stages opens where the player stands, half way up, against one of 20. */
export const name = 'a ladder of 1,000 stages opened at the current one';
export const limit = 1.2;
export const calls = 5;

const LADDER = 43_201;
const FACTION = 1;
const FRAMES = 4;
const FRAME_MS = 1000 / 60;

/** The same stage again and again. */
function ladderOf(count: number): Record<number, Level> {
  const stage = Object.values(GameData.config['practice_base']!)[0]!;
  return Object.fromEntries(
    Array.from({ length: count }, (_, below) => [below + 1, { ...stage, id: below + 1, storey: below + 1 }]),
  );
}

export async function prepare(): Promise<Sides> {
  const game = document.body.appendChild(document.createElement('div'));
  game.id = 'game';
  game.style.cssText = 'width: 360px; height: 640px';
  await stage.start(host.createCanvas());
  await resources.addManifest('/resource/default.res.json', '/resource/');
  await resources.loadGroup('preload');
  skins.add(await resources.loadUrl('/resource/default.thm.json', 'json'));
  GameData.config = JSON.parse(new TextDecoder().decode(ungzip(new Uint8Array(resources.get('config_bz')))));

  const modules = [player, bag, artifact, book, battle, hero, campTrial.module, more, trialViews];
  usePlatform(new DebugPlatform());
  App.init();
  LayerManager.init();
  for (const layer of LAYERS) stage.addChild(LayerManager.getLayer(layer)!);
  for (const module of modules) takeIn(module);
  for (const [, config] of configsOf(modules)) config.initConfig(GameData.config);
  App.UserData.define(modelsOf(modules));
  App.UserData.avatar.initAvatarData({ l: 100, od: 100, rl: {} } as never);

  const open = (count: number) => {
    const stages = ladderOf(count);
    const current = count / 2;
    return () => {
      GameData.config['practice_base'] = stages;
      campTrial.take({ ct: 5, location: { [FACTION]: current }, time: { [FACTION]: 3_600_000 } });
      App.ViewMgr.open(LADDER, FACTION);
      for (let frame = 0; frame < FRAMES; frame++) clock.advance(FRAME_MS);
      const { listLevel } = App.ViewMgr.getOpenView(LADDER) as CampTrialLevelView;
      if (!(listLevel.getChildAt(0) as unknown as { getScrollV(): number }).getScrollV())
        throw new Error('the ladder stands at its foot');
      App.ViewMgr.close(LADDER);
    };
  };
  return { ours: open(1000), plain: open(20) };
}
