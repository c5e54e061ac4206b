import { explain } from '../../common';
import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import type { Group, Image, Label } from '../../engine';
import { type Button, Row, showCells } from '../../ui';
import type { HallEntry } from './ExpeditionConfig';
import type { Hall } from './HallView';
import { enter, markDoubled } from './modes';

const ENTER = 2405;
const NOT_YET = 2406;

/** Row of a mode with its description, rewards and entrance button. */
export abstract class HallRow extends Row<HallEntry> {
  /** Group of the rewards. */
  declare scgp: Group;
  /** Why the mode is locked. Open modes show `desc1` instead. */
  declare desc0: Label;
  declare desc1: Label;
  declare desc2: Label;
  declare info: Button;
  declare gobtn: Button;

  protected abstract readonly hall: Hall;
  protected abstract get picture(): Image;

  protected override draw({ sysid, desc1, desc2, banner, rewards, red }: HallEntry): void {
    const open = GameUtils.systemCanOpen(sysid, false);
    showCells(this.scope, this.scgp, rewards, { gap: 10, arrowScale: 0.6 });
    this.desc1.visible = open;
    this.desc0.visible = !open;
    this.desc1.textFlow = desc1;
    this.desc0.text = GameUtils.lockedBy(sysid);
    this.desc2.textFlow = desc2;
    this.gobtn.label = App.tr(open ? ENTER : NOT_YET);
    this.gobtn.setBgGray(!open);
    this.gobtn.setRedPoint(open && red > 0);
    this.picture.source = banner?.replace('.', '_') || 'mrfb_img_mrfb_png';
    this.setTargetImg(open);
    this.scope.tap(this.info, this.showDesc, this);
    this.scope.tap(this.gobtn, this.goSysTem, this);
  }

  showDesc(): void {
    const { systitle, sysdesc } = this.data;
    explain(App.tr(systitle), App.tr(sysdesc));
  }

  goSysTem(): void {
    const { sysid } = this.data;
    if (!GameUtils.systemCanOpen(sysid)) return;
    this.entering();
    enter(sysid, this.hall);
  }

  /** Called before the player enters the mode. */
  protected entering(): void {}

  /** Marks the button if the mode gives double rewards at the moment. */
  setTargetImg(open: boolean): void {
    if (open) markDoubled(this.gobtn, this.data.sysid);
    else GameUtils.decorateDisplay(this.gobtn, { remove: true });
  }
}
