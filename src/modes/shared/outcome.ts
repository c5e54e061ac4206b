import { App } from '../../core/App';
import type { ChangbanpoResultSkin } from '../../skins.gen';

type Captions = Pick<ChangbanpoResultSkin, 'lbStr0' | 'lbStr1' | 'lbStr2' | 'lbNull'>;

/** The words over the places with which an event ends, and those for none. */
export function captionPlaces({ lbStr0, lbStr1, lbStr2, lbNull }: Captions): void {
  lbStr0.text = App.tr(9311);
  lbStr1.text = App.tr(9313);
  lbStr2.text = App.tr(9317);
  lbNull.text = App.tr(9362);
}
