import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { ui } from '../../core/ui';
import { DialogView, ItemConfig, listIn, Row, showItems, standFigure, TWO_UNITS, UIUtils, withSkin } from '../../ui';
import { NEXT_LIGHT, showStars } from '../shared/marks';
import { StageState } from '../shared/stages';
import { whenNew } from '../shared/whenNew';
import { type Checkpoint, canSpeed, checkpointsOf, pavilion, showStorey, stageStateOf, starsOf } from './mode';

/** Type of the line-ups that come from tables. */
const TABLE_LINE_UPS = 55;

interface CheckpointEntry {
  row: Checkpoint;
  state: StageState;
}

/** Checkpoints of a storey, with the last one at the top. */
export class PavilionFightView extends withSkin(DialogView, 'PavilionFightSkin') {
  protected override readonly dialog = { title: 19200 };

  /** Shows the given storey, or by default the last one that was shown. */
  override open(storey = pavilion.data.localFloor): void {
    super.open();
    pavilion.data.localFloor = storey;
    // This button clears the storey without fights.
    this.btnSt.label = App.tr(19216);
    this.scope.tap(this.btnSt, () => void pavilion.proxy.speed(storey));
    const list = listIn<CheckpointEntry>(this.scope, this.grpList, { row: PavilionFightItemRenderer, gap: 0 });
    const goTo = whenNew((row: number) => list.scrollToItem3(row));
    const entries = () => checkpointsOf(storey).map(row => ({ row, state: stageStateOf(row) }));
    pavilion.follow(this.scope, () => {
      const rows = entries().reverse();
      list.refreshList(rows);
      // Scrolls to the row above the next checkpoint, so that one locked checkpoint is visible.
      goTo(Math.max(0, rows.findIndex(({ state }) => state !== StageState.LOCKED) - 1));
      this.btnSt.visible = canSpeed(storey);
      this.lbTip.visible = !this.btnSt.visible;
      this.btnSt.setRedPoint(true);
      this.scope.countdown(this.lbCd, pavilion.data.cd, { text: 19204, form: TWO_UNITS, atZero: 'keep' });
    });
  }
}

/** A checkpoint: its guards, its rewards, and the stars won. */
export class PavilionFightItemRenderer extends withSkin(Row<CheckpointEntry>, 'PavilionFightItemSkin') {
  protected draw({ row, state }: CheckpointEntry): void {
    const { storey, checkpoint, npc, reward } = row;
    const isLocked = state === StageState.LOCKED;
    const stars = starsOf(row);
    this.currentState = checkpoint % 2 ? 'left' : 'right';
    this.lbStr.text = App.tr(19211);
    this.lbLock.text = App.tr(19212);
    this.lbFloor.text = App.tr(19210, storey, checkpoint);
    const [leader] = String(GameData.config['npc_group']?.[npc]?.npc).split(';');
    standFigure(this.scope, this.grpModel, ItemConfig.getItemData(Number(leader))?.['skinid'] ?? 0);
    showItems(this.scope, this.listGet, reward, { scale: 0.72 });
    for (const part of [this.btnModel, this.grpReward]) UIUtils.setGrayFilter(part, isLocked);
    this.lbLock.visible = isLocked;
    this.wGroup.visible = state === StageState.NEXT;
    if (this.wGroup.visible) this.scope.clip(this.wGroup, NEXT_LIGHT);
    this.grpStar.visible = stars !== undefined;
    showStars(this.grpStar, stars);
    this.scope.tap(this.btnModel, () => this.#onTap(this.data));
  }

  #onTap({ row, state }: CheckpointEntry): void {
    if (state === StageState.LOCKED) ui.toast(App.tr(19212));
    else if (state === StageState.CLEARED) ui.toast(App.tr(19214));
    else fight(row);
  }
}

function fight(row: Checkpoint): void {
  const { storey, checkpoint, npc } = row;
  const send = (hids: string) => void pavilion.proxy.challenge(storey, checkpoint, hids);
  const back = () => {
    App.ViewMgr.open(49600);
    showStorey(storey);
  };
  // A new week begins without results.
  const isAvailable = () => stageStateOf(row) !== StageState.LOCKED;
  pavilion.fight({ target: npc, save: TABLE_LINE_UPS }, send, { back, isAvailable });
}
