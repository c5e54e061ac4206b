import { Group, Rect } from '../../engine';
import { App } from '../App';
import { LayerManager } from './LayerManager';

const SIGN = 'loadingGif';
const MIDDLE = 62;
const WHOLE = { percentWidth: 100, percentHeight: 100 };
const CENTRED = { width: 2 * MIDDLE, height: 2 * MIDDLE, horizontalCenter: 0, verticalCenter: 0 };

let veil: Group | undefined;
let sign: Group | undefined;

/** Shows an overlay that blocks taps while the game waits for something. */
export function openLoading(): void {
  if (!veil || !sign) {
    veil = Object.assign(new Group(), WHOLE);
    veil.addChild(Object.assign(new Rect(NaN, NaN, 0, 0.5), WHOLE));
    sign = veil.addChild(Object.assign(new Group(), CENTRED));
  }
  LayerManager.getLayer(LayerManager.UI_Tips)?.addChild(veil);
  App.MCUtils.removeEffect(sign, SIGN);
  void App.MCUtils.addUIEffect(sign, SIGN, MIDDLE, MIDDLE);
}

export function closeLoading(): void {
  App.MCUtils.removeEffect(sign, SIGN);
  veil?.removeFromParent();
}
