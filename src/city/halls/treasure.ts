import { App } from '../../core/App';
import { TREASURE_HALL } from '../../core/views/screens';
import type { Image } from '../../engine';
import { withSkin } from '../../ui/withSkin';
import { ExpeditionConfig } from './ExpeditionConfig';
import { HallRow } from './HallRow';
import { type Hall, HallListView, HallView } from './HallView';
import { CityTreasureUtil } from './reds';

/** Hall of the modes that fill the treasury. */
const TREASURY: Hall = {
  system: 13,
  view: TREASURE_HALL,
  list: 44002,
  cls: 'CityTreasureView',
  title: 8000,
  entries: () => ExpeditionConfig.getCityTreasureActList(),
  red: CityTreasureUtil.getCityTreasureSysRed,
  // The hall stays open behind the preparations for the tombs (26). It closes when the player enters them.
  closing: { 26: 'never' },
  get scrollPosition() {
    return CityTreasureUtil.CityTreasureSv;
  },
  set scrollPosition(position) {
    CityTreasureUtil.CityTreasureSv = position;
  },
};

export class CityTreasureMainView extends withSkin(HallView, 'CityTreasureMainSkin', 'release_mibao') {
  protected readonly hall = TREASURY;
}

export class CityTreasureItemRenderer extends withSkin(HallRow, 'CityTreasureItemSkin') {
  protected readonly hall = TREASURY;

  protected get picture(): Image {
    return this.bannerBg;
  }
}

export class CityTreasureView extends withSkin(HallListView, 'CityTreasureSkin') {
  protected readonly hall = TREASURY;
  protected readonly row = CityTreasureItemRenderer;

  override closeSelf(): void {
    App.ViewMgr.close(TREASURY.view);
  }
}
