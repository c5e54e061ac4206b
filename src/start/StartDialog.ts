import {
  type Display,
  Group,
  Rect,
  resources,
  stage,
  stopTweens,
  type TextRun,
  TouchEvent,
  tween,
  UIEvent,
} from '../engine';
import { box, fillWindow, picture, tappable, textLabel } from './build';

interface Frame {
  width: number;
  height: number;
  source: string;
  title?: string | TextRun[];
  /** Vertical position of the title's middle. */
  titleY?: number;
  /** How far the panel is above the middle of the stage. */
  lift?: number;
  /** Picture of the close button, and the position of its middle within the panel. */
  close?: { source: string; x: number; y: number };
}

const CLOSE_SIZE = 64;
const TITLE_HEIGHT = 40;
const PARCHMENT = 0xf6ebd0;
/** Scales of a panel that opens: first it grows from the smaller to the larger one. */
const [SMALL, LARGE] = [0.8, 1.03];

/** A panel in the middle of the stage, over a shade. A tap on the shade closes it. */
export class StartDialog extends Group {
  readonly panel: Group;
  protected readonly shade = new Rect(NaN, NaN, 0, 0.5);
  protected readonly titleLabel = textLabel('', {
    size: 30,
    height: TITLE_HEIGHT,
    verticalAlign: 'middle',
    horizontalCenter: 0,
  });

  constructor({ width, height, source, title = '', titleY = 43, lift = 0, close }: Frame) {
    super();
    this.percentWidth = 100;
    this.percentHeight = 100;
    this.shade.touchEnabled = true;
    this.shade.on(TouchEvent.TAP, this.close, this);
    fillWindow(this.shade);
    this.addChild(this.shade);
    const back = picture(source, { percentWidth: 100, percentHeight: 100 });
    // Until the picture has loaded, dark text would be on a dark background.
    const plain = Object.assign(new Rect(NaN, NaN, PARCHMENT), { percentWidth: 100, percentHeight: 100 });
    plain.visible = !resources.isLoaded(source);
    back.on(UIEvent.COMPLETE, () => {
      plain.visible = false;
    });
    this.panel = box(
      {
        width,
        height,
        anchorOffsetX: width / 2,
        anchorOffsetY: height / 2,
        horizontalCenter: 0,
        verticalCenter: -lift,
        touchEnabled: true,
      },
      plain,
      back,
      this.titleLabel,
    );
    this.titleLabel.top = titleY - TITLE_HEIGHT / 2;
    this.setTitle(title);
    this.addChild(this.panel);
    if (close) {
      const cross = picture(close.source, { percentWidth: 100, percentHeight: 100 });
      this.panel.addChild(tappable(CLOSE_SIZE, CLOSE_SIZE, () => this.close(), { x: close.x, y: close.y }, cross));
    }
  }

  setTitle(title: string | TextRun[]): void {
    if (typeof title === 'string') this.titleLabel.text = title;
    else this.titleLabel.textFlow = title;
  }

  /** Opens the dialog above all other children of `parent`. */
  open(parent: Group): void {
    parent.addChild(this);
    this.visible = true;
    stage.taps.recordAppearance(this);
    const { panel } = this;
    stopTweens(panel);
    panel.scaleX = panel.scaleY = SMALL;
    tween(panel).to({ scaleX: LARGE, scaleY: LARGE }, 110, 'sineInOut').to({ scaleX: 1, scaleY: 1 }, 50);
  }

  close(): void {
    this.visible = false;
  }

  get isOpen(): boolean {
    return this.visible && this.stage !== null;
  }

  /** Adds a display to the panel. */
  place<T extends Display>(display: T): T {
    return this.panel.addChild(display);
  }
}
