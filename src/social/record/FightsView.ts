import { App } from '../../core/App';
import type { Group, Label } from '../../engine';
import { type CommonListBase, DialogView, listIn } from '../../ui';
import { RecordEvent } from './RecordEvent';
import { type ListedFight, RecordItemRenderer } from './RecordItemRenderer';
import type { Fight } from './RecordModel';

const EMPTY_TEXT = 16219;

/** Base of the windows with a list of fights. */
export abstract class FightsView extends DialogView {
  declare gpList: Group;
  declare gpTip: Group;
  declare tips: Label;
  /** The current list: a kind of fight, 0 for the best fights, or one of the player's own lists (below 0). */
  staly = 0;

  protected abstract readonly fights: Fight[];

  override open(list = 0): void {
    super.open();
    this.staly = list;
    this.tips.text = App.tr(EMPTY_TEXT);
    this.gpTip.visible = false;
    const { VIDEO_PUSH, VIDEO_LIKE, VIDEO_COLLECT } = RecordEvent;
    this.scope.on([VIDEO_PUSH, VIDEO_LIKE, VIDEO_COLLECT], this.showList, this);
  }

  protected get list(): CommonListBase<ListedFight> {
    return listIn<ListedFight>(this.scope, this.gpList, { row: RecordItemRenderer });
  }

  showList(): void {
    const rows = this.fights.map(inf => ({ staly: this.staly, inf }));
    this.list.refreshList(rows, true);
    this.gpTip.visible = rows.length === 0;
  }
}
