import './engine/register';
import './ui/controls';
import { App } from './core/App';
import { GameMain } from './core/GameMain';
import { modules } from './modules';

new GameMain(modules);

if (import.meta.env.DEV) Object.assign(globalThis, { App });
