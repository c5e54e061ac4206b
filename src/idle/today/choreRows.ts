import { App } from '../../core/App';
import { JumpUtils, Row, withSkin } from '../../ui';
import { PlayOpenConst } from './PlayOpenConst';
import type { Chore } from './PlayOpenModel';

const GO = 18800;

/** Row of an open task. */
export class PlayOpenFristItemRenderer extends withSkin(Row<Chore>, 'PlayOpenFristItemSkin') {
  protected draw({ data: { icon, title, desc }, t }: Chore): void {
    this.btnGo.label = App.tr(GO);
    this.btnGo.setRedPoint(t === 1);
    this.imgIcon.source = icon;
    this.lbName.text = title;
    this.lbDesc.text = desc;
    this.scope.tap(this.btnGo, this.#go, this);
  }

  #go(): void {
    const { subtype, linked } = this.data.data;
    // Despite its name, this contains the tasks that the player has visited.
    const { playTaskRed } = App.UserData.playOpen;
    void JumpUtils.jumpToView(linked);
    if (playTaskRed[subtype]) return;
    playTaskRed[subtype] = true;
    App.EventMgr.event(PlayOpenConst.PLAYOPEN_TASK_CLICK);
  }
}

/** Row of a suggestion. */
export class PlayOpenTjItemRenderer extends withSkin(Row<Chore>, 'PlayOpenTjItemSkin') {
  protected draw({ data: { title, linked } }: Chore): void {
    this.btnGo.label = App.tr(GO);
    this.lbName.text = title;
    this.scope.tap(this.btnGo, () => void JumpUtils.jumpToView(linked));
  }
}
