import './engine/register';
import './ui';
import { App } from './core/App';
import { GameData } from './core/GameData';
import { GameMain } from './core/GameMain';
import { modules } from './modules';
import { later, screens } from './views';

new GameMain(modules, screens, later);

if (import.meta.env.DEV) Object.assign(globalThis, { App, GameData });
