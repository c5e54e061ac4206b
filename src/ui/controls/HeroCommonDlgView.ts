import {
  classes,
  type Display,
  forward,
  type Group,
  type Image,
  type Label,
  Panel,
  type Rect,
  type TextRun,
  TouchEvent,
  UIEvent,
} from '../../engine';
import type { Button } from './Button';

/**
 * The frame of almost every popup: a shade over the stage, and a panel with a title, a close and a back button. It only
 * sends `CLOSE`; the popup closes itself.
 */
export class HeroCommonDlgView extends Panel {
  declare rectBg: Rect;
  declare panelGrp: Group;
  declare gBack: Group;
  declare titlelb: Label;
  declare imgBottom: Image;
  declare btnBack: Button;
  declare btnClose: Button;

  declare showBackBtn: boolean;
  declare showCloseBtn: boolean;
  declare showBottom: boolean;
  /** Picture over the board of the title, for windows with a colour of their own. */
  declare board: string;

  #dlgWidth = 690;
  #dlgHeight = 1088;
  #offsetY = 0;
  #observedParent: Group | null = null;

  constructor() {
    super();
    this.onPermanent(UIEvent.CHILD_ADDED, this.#keepButtonsOnTop, this);
    this.onPermanent(UIEvent.ADDED, this.#observeParent, this);
  }

  get dlgWidth(): number {
    return this.#dlgWidth;
  }
  set dlgWidth(value: number) {
    this.#dlgWidth = value;
    this.#fit();
  }

  get dlgHeight(): number {
    return this.#dlgHeight;
  }
  set dlgHeight(value: number) {
    this.#dlgHeight = value;
    this.#fit();
  }

  get offsetY(): number {
    return this.#offsetY;
  }
  set offsetY(value: number) {
    this.#offsetY = value;
    this.#fit();
  }

  /** Panel and buttons share size and position. */
  #fit(): void {
    for (const box of [this.panelGrp, this.gBack]) {
      if (box) Object.assign(box, { width: this.#dlgWidth, height: this.#dlgHeight, verticalCenter: this.#offsetY });
    }
  }

  protected override partsReady(): void {
    this.titleDisplay = this.titlelb;
    for (const part of [this.btnClose, this.btnBack, this.rectBg]) part.isHarmless = true;
    super.partsReady();
    this.#fit();
  }

  open(backdropCloses = true): void {
    this.btnClose.on(TouchEvent.TAP, this.onClickClose, this);
    this.btnBack.on(TouchEvent.TAP, this.onClickClose, this);
    if (backdropCloses) this.rectBg.on(TouchEvent.TAP, this.onClickClose, this);
  }

  close(): void {
    for (const part of [this.btnClose, this.btnBack, this.rectBg]) part.off(TouchEvent.TAP, this.onClickClose, this);
  }

  onClickClose(): void {
    this.emit(UIEvent.CLOSE);
  }

  setTitleTextFlow(flow: TextRun[]): void {
    this.titlelb.textFlow = flow;
  }

  hasShade(): boolean {
    return true;
  }

  setShadeVisible(visible: boolean): void {
    this.rectBg.visible = visible;
  }

  #keepButtonsOnTop({ data: child }: { data?: Display }): void {
    if (child !== this.gBack && this.gBack?.parent === this) this.setChildIndex(this.gBack, this.numChildren - 1);
  }

  #observeParent(): void {
    this.#observedParent?.off(UIEvent.RESIZE, this.#fillParent, this);
    this.#observedParent = this.parent;
    this.#observedParent?.onPermanent(UIEvent.RESIZE, this.#fillParent, this);
    this.#fillParent();
  }

  #fillParent(): void {
    if (!this.parent) return;
    this.width = this.parent.width;
    this.height = this.parent.height;
  }
}

forward(HeroCommonDlgView, {
  showBackBtn: { part: 'btnBack', as: 'visible', standard: false },
  showCloseBtn: { part: 'btnClose', as: 'visible', standard: true },
  showBottom: { part: 'imgBottom', as: 'visible', standard: false },
  board: { part: 'imgBoard', as: 'source', standard: '' },
});

classes.add({ HeroCommonDlgView });
