import { EXPEDITION_HALL } from '../../core/views/screens';
import type { Image } from '../../engine';
import { withSkin } from '../../ui/withSkin';
import { ExpeditionConfig } from './ExpeditionConfig';
import { HallRow } from './HallRow';
import { type Hall, HallListView, HallView } from './HallView';
import { ExpeditionUtil } from './reds';

/** Hall of the single-player challenges. */
const EXPEDITION: Hall = {
  system: 24,
  view: EXPEDITION_HALL,
  list: 40002,
  cls: 'ExpeditionHallView',
  title: 2400,
  entries: () => ExpeditionConfig.getDragonList(),
  red: ExpeditionUtil.getHallSysRed,
  closing: { 15: 'never', 25: 'before', 26: 'never', 38: 'never', 66: 'never' },
  get scrollPosition() {
    return ExpeditionUtil.ExpeditionHallSv;
  },
  set scrollPosition(position) {
    ExpeditionUtil.ExpeditionHallSv = position;
  },
};

export class ExpeditionMainView extends withSkin(HallView, 'ExpeditionMainSkin') {
  protected readonly hall = EXPEDITION;
}

export class ExpeditionRender extends withSkin(HallRow, 'ExpeditionRenderSkin') {
  protected readonly hall = EXPEDITION;

  protected get picture(): Image {
    return this.banner;
  }

  protected override entering(): void {
    ExpeditionConfig.listV = EXPEDITION.scrollPosition;
  }
}

export class ExpeditionHallView extends withSkin(HallListView, 'ExpeditionHallSkin', 'release_expedition') {
  protected readonly hall = EXPEDITION;
  protected readonly row = ExpeditionRender;
}
