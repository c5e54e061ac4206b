import { type Display, Group, Rect, type TextRun, TouchEvent } from '../engine';
import { box, picture, tappable, words } from './build';

interface Frame {
  width: number;
  height: number;
  source: string;
  title?: string | TextRun[];
  titleY?: number;
  /** How far the panel stands above the middle. */
  lift?: number;
  /** Picture of the close button, where there is one, and its middle within the panel. */
  close?: { source: string; x: number; y: number };
}

const CLOSE_SIZE = 64;

/** A panel in the middle over a shade; both follow the stage's size. A tap on the shade closes it. */
export class StartDialog extends Group {
  readonly panel: Group;
  protected readonly shade = new Rect(NaN, NaN, 0, 0.5);
  protected readonly titleLabel = words('', { size: 30, horizontalCenter: 0 });

  constructor({ width, height, source, title = '', titleY = 20, lift = 0, close }: Frame) {
    super();
    this.percentWidth = 100;
    this.percentHeight = 100;
    Object.assign(this.shade, { percentWidth: 100, percentHeight: 100, touchEnabled: true });
    this.shade.on(TouchEvent.TAP, this.close, this);
    this.addChild(this.shade);
    this.panel = box(
      { width, height, horizontalCenter: 0, verticalCenter: -lift },
      picture(source, { percentWidth: 100, percentHeight: 100 }),
      this.titleLabel,
    );
    this.titleLabel.top = titleY;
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

  /** Shows the dialog over whatever else the screen holds. */
  open(parent: Group): void {
    parent.addChild(this);
    this.visible = true;
  }

  close(): void {
    this.visible = false;
  }

  /** Puts something on the panel. */
  place<T extends Display>(display: T): T {
    return this.panel.addChild(display);
  }
}
