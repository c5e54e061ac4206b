import './engine/register';
import './ui';
import { App } from './core/App';
import { GameMain } from './core/boot/GameMain';
import { GameData } from './core/GameData';
import { modules } from './modules';
import { lazyStages, screens } from './views';

new GameMain(modules, screens, lazyStages);

if (import.meta.env.DEV) Object.assign(globalThis, { App, GameData });
