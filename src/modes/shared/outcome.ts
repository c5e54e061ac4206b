import { App } from '../../core/App';
import type { ChangbanpoResultSkin } from '../../skins.gen';

type Captions = Pick<ChangbanpoResultSkin, 'lbStr0' | 'lbStr1' | 'lbStr2' | 'lbNull' | 'lbRank'>;

/** Sets the column headers of an event's final ranking, and shows nothing about the player until it has loaded. */
export function captionPlaces({ lbStr0, lbStr1, lbStr2, lbNull, lbRank }: Captions): void {
  lbStr0.textFlow = App.tr2(9311);
  lbStr1.textFlow = App.tr2(9313);
  lbStr2.textFlow = App.tr2(9317);
  lbNull.text = App.tr(9362);
  lbNull.visible = false;
  lbRank.text = '';
}
