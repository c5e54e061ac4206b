import './engine/register';
import './ui';
import { App } from './core/App';
import { GameMain } from './core/boot/GameMain';
import { GameData } from './core/GameData';
import { modules } from './modules';
import { later, screens } from './views';

new GameMain(modules, screens, later);

if (import.meta.env.DEV) Object.assign(globalThis, { App, GameData });
