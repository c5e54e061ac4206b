import { App } from '../App';
import { LayerManager } from './LayerManager';
import { CITY } from './screens';

/** Layers whose screens cover the city. The bars, the tutorial and toasts are on others. */
const COVERING = ['UI', 'UI_Main', 'UI_Main_Pop', 'UI_Main_Top', 'UI_Popup_Top'];

/** Whether nothing is open above the city or the idle battlefield, and the tutorial does not guide the player. */
export function isNothingOpen(): boolean {
  const sceneLayer = LayerManager.getLayer(LayerManager.Fight);
  const views = App.ViewMgr.viewsIn(sceneLayer);
  return (
    views.length === sceneLayer?.numChildren &&
    views.every(view => view.isBaseView) &&
    COVERING.every(name => !LayerManager.getLayer(name)?.numChildren)
  );
}

/** Whether the player is in the city with nothing open above it. */
export function isInCity(): boolean {
  return App.ViewMgr.isOpen(CITY) && isNothingOpen();
}
