import { App } from '../../core/App';
import type { ChangbanpoResultSkin } from '../../skins.gen';

type Captions = Pick<ChangbanpoResultSkin, 'lbStr0' | 'lbStr1' | 'lbStr2' | 'lbNull' | 'lbRank'>;

/** Sets the column headers of an event's final ranking, and shows nothing about the player until it has loaded. */
export function captionPlaces({ lbStr0, lbStr1, lbStr2, lbNull, lbRank }: Captions): void {
  lbStr0.text = App.tr(9311);
  lbStr1.text = App.tr(9313);
  lbStr2.text = App.tr(9317);
  lbNull.text = App.tr(9362);
  lbNull.visible = false;
  lbRank.text = '';
}
