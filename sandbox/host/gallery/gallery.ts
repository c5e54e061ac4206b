import { App } from '../../../src/core/App';
import type { BaseUiView } from '../../../src/core/views/BaseUiView';
import { LayerManager } from '../../../src/core/views/LayerManager';
import {
  classes,
  type Display,
  Group,
  Label,
  Rect,
  Scroller,
  type SkinData,
  skins,
  TileLayout,
} from '../../../src/engine';

/** Pages of the gallery by name. Each file in this folder adds the pages of one topic. */
class Gallery {
  readonly pages = new Map<string, () => Display>();
  /** Names of all resources, including the pictures in sheets. */
  resources: string[] = [];

  add(name: string, make: () => Display): void {
    this.pages.set(name, make);
  }
}

export const gallery = new Gallery();

const MARGIN = 24;
const PAPER = 0xf3e6cc;
const HEADING = { onPaper: 0x7a4418, onDark: 0xffe39a };
const CAPTION = { size: 13, textColor: 0x8f8578, textAlign: 'center', horizontalCenter: 0, maxLines: 2 };

/** Returns a grid of displays, each above its caption. */
export function captionedGrid(displays: Record<string, Display>, width: number, height: number): Group {
  const group = new Group();
  const layout = new TileLayout();
  Object.assign(layout, { horizontalGap: 10, verticalGap: 10, columnWidth: width, rowHeight: height + 26 });
  layout.requestedColumnCount = Math.floor((720 - 2 * MARGIN + 10) / (width + 10));
  group.layout = layout;
  for (const [caption, display] of Object.entries(displays)) {
    const cell = new Group();
    const frame = new Group();
    Object.assign(frame, { width, height, touchThrough: true });
    if (Number.isNaN(display.left)) Object.assign(display, { horizontalCenter: 0, verticalCenter: 0 });
    frame.addChild(display);
    const captionLabel = Object.assign(new Label(caption), { ...CAPTION, width: width + 8, y: height + 4 });
    cell.addChild(frame);
    cell.addChild(captionLabel);
    group.addChild(cell);
  }
  return group;
}

/** Returns a page with sections below each other, each under its heading. */
export function page(sections: Record<string, Display>, ground = PAPER): Group {
  const group = new Group();
  group.percentWidth = group.percentHeight = 100;
  group.addChild(Object.assign(new Rect(), { percentWidth: 100, percentHeight: 100, fillColor: ground }));
  const textColor = ground === PAPER ? HEADING.onPaper : HEADING.onDark;
  const column = new Group();
  column.layout = { type: 'vertical', gap: 10, paddingLeft: MARGIN, paddingTop: MARGIN, paddingBottom: MARGIN };
  for (const [heading, shown] of Object.entries(sections)) {
    column.addChild(Object.assign(new Label(heading), { size: 26, textColor }));
    column.addChild(shown);
  }
  group.addChild(Object.assign(new Scroller(), { percentWidth: 100, percentHeight: 100, viewport: column }));
  return group;
}

/** Adds a page with an example of a screen, written as in a module. Its skins exist only in the gallery. */
export function example(
  name: string,
  ownSkins: Record<string, () => SkinData>,
  view: new () => BaseUiView,
  ...args: unknown[]
): void {
  const viewId = gallery.pages.size + 1;
  gallery.add(name, () => {
    skins.add({ skins: Object.fromEntries(Object.entries(ownSkins).map(([key, skin]) => [key, skin()])) });
    classes.add({ [view.name]: view });
    App.ViewMgr.register(viewId, view.name, LayerManager.UI_Popup_Top);
    queueMicrotask(() => App.ViewMgr.open(viewId, ...args));
    return Object.assign(new Rect(), { percentWidth: 100, percentHeight: 100, fillColor: PAPER });
  });
}
