import { App } from '../src/core/App';
import { GameData } from '../src/core/GameData';
import { standIns } from './play';

/** What `virtual:openings` is on the development server: arguments for views that need some. */
export const openings = Object.fromEntries(
  Object.entries(standIns.openings).map(([view, args]) => [
    view,
    (): unknown[] => new Function('App', 'GameData', `return [${args}]`)(App, GameData),
  ]),
);
