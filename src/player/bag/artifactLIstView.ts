import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { HeroEvent } from '../../hero/HeroEvent';
import { BagArtifactListItemRenderer } from './BagArtifactListItemRenderer';
import { BagListView, type ListRules } from './BagListView';
import { BEST_FIRST, pieceCells } from './cells';

/** Tab of artifacts. Each shows the name of the general for whom it is made. */
export class artifactLIstView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type2',
    cells: () => pieceCells(App.UserData.artifact.as_, App.UserData.hero.wearArtifacts, ({ id }) => id),
    order: BEST_FIRST,
    emptyText: 3349,
    jump: () => App.UserData.bag.getjumpid(2),
    buttons: [[11628, 30152, 30154]],
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
    cell: BagArtifactListItemRenderer,
    grid: { requestedColumnCount: 5, horizontalGap: 12 },
  };
}
