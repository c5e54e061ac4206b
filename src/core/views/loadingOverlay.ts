import { Group, Rect } from '../../engine';
import { App } from '../App';
import { LayerManager } from './LayerManager';

const SPINNER = 'loadingGif';
const HALF_SIZE = 62;
const FULL_SIZE = { percentWidth: 100, percentHeight: 100 };
const CENTRED = { width: 2 * HALF_SIZE, height: 2 * HALF_SIZE, horizontalCenter: 0, verticalCenter: 0 };

let overlay: Group | undefined;
let spinner: Group | undefined;

/** Shows an overlay that blocks taps while the game waits for something. */
export function openLoading(): void {
  if (!overlay || !spinner) {
    overlay = Object.assign(new Group(), FULL_SIZE);
    overlay.addChild(Object.assign(new Rect(NaN, NaN, 0, 0.5), FULL_SIZE));
    spinner = overlay.addChild(Object.assign(new Group(), CENTRED));
  }
  LayerManager.getLayer(LayerManager.UI_Tips)?.addChild(overlay);
  App.MCUtils.removeEffect(spinner, SPINNER);
  void App.MCUtils.addUIEffect(spinner, SPINNER, HALF_SIZE, HALF_SIZE);
}

export function closeLoading(): void {
  App.MCUtils.removeEffect(spinner, SPINNER);
  overlay?.removeFromParent();
}
