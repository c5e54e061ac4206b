import { RankConfig } from '../../common/boards/RankConfig';
import { App } from '../../core/App';
import { Row, withSkin } from '../../ui';
import { RankEvent } from './RankEvent';
import type { RankModel } from './RankModel';

const rank = (): RankModel => App.UserData.rank;

const LOOKS = {
  open: { picture: 'com_tab_xzl_png', stroke: '#875D33', colour: '#FFFAF3' },
  other: { picture: 'com_tab_ctl_png', stroke: '#515151', colour: '#C0BFC1' },
};

/** Base of the buttons for tabs and for boards. A tap shows another board. */
abstract class BoardButton extends withSkin(Row, 'RankBtnSkin') {
  protected abstract readonly size: { width: number; height: number };
  protected abstract readonly caption: string;
  protected abstract readonly isRed: boolean;
  protected abstract readonly isOpen: boolean;
  protected abstract choose(): void;

  protected override draw(): void {
    const { picture, stroke, colour } = this.isOpen ? LOOKS.open : LOOKS.other;
    Object.assign(this, this.size);
    Object.assign(this.tabImg, { source: picture, ...this.size });
    Object.assign(this.tabLb, { text: this.caption, textColor: colour, strokeColor: stroke });
    this.redImg.visible = this.isRed;
    this.scope.tap(this, () => {
      if (this.isOpen) return;
      this.choose();
      App.EventMgr.event(RankEvent.RANK_CHANGE);
    });
  }
}

export class RankLabelItem extends BoardButton {
  protected readonly size = { width: 128, height: 61 };
  protected get caption() {
    return RankConfig.getLabelName(this.data);
  }
  protected get isRed() {
    return rank().getLabelRed(this.data);
  }
  protected get isOpen() {
    return rank().localLabel === this.data;
  }
  protected choose(): void {
    rank().localLabel = this.data;
    rank().localId = RankConfig.getFriendIdx(this.data)!;
  }
}

export class RankBtnItem extends BoardButton {
  protected readonly size = { width: 150, height: 60 };
  protected get caption() {
    return this.data.name;
  }
  protected get isRed() {
    return rank().getBtnRankRed(this.data.id);
  }
  protected get isOpen() {
    return rank().localId === this.data.id;
  }
  protected choose(): void {
    rank().localId = this.data.id;
  }
}
