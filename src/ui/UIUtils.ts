import { App } from '../core/App';
import { LayerManager, WINDOW_LAYERS } from '../core/views/LayerManager';
import { LINE_UP_EDITORS } from '../core/views/screens';
import {
  type BitmapLabel,
  type Clip,
  type Dispatcher,
  type Display,
  type Group,
  type Handler,
  type Image,
  type Label,
  LinearLayout,
  List,
  type Scroller,
  setPressEffect,
  stopTweens,
  TileLayout,
  TouchEvent,
  UIEvent,
} from '../engine';
import { within } from './controls/scrolling';
import { JumpUtils } from './JumpUtils';

type Matrix = number[];

// biome-ignore format: rows of a matrix
const scaled = (r: number, g: number, b: number): Matrix => [
  r, 0, 0, 0, 0,
  0, g, 0, 0, 0,
  0, 0, b, 0, 0,
  0, 0, 0, 1, 0,
];

const tintOf = (colour: number): Matrix =>
  scaled(((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255);

/** Functions for displays that all screens use. */
export class UIUtils {
  static readonly commonDlgWidth = 580;
  static readonly btnTabSize = { width: 130, height: 66 };
  static readonly firstTabFont = { normal: '#FFF0C8', selected: '#6b5945', size: 24 };

  // biome-ignore format: rows of a matrix
  static readonly GrayMatrixFilter: Matrix = [
    0.3, 0.6, 0, 0, 0,
    0.3, 0.6, 0, 0, 0,
    0.3, 0.6, 0, 0, 0,
    0, 0, 0, 1, 0,
  ];

  static setGrayFilter(target: Display | undefined, on: boolean, colour?: number): void {
    if (target) target.matrix = on ? (colour ? tintOf(colour) : UIUtils.GrayMatrixFilter) : null;
  }

  /** Darkens an object by a factor, or makes it grey without one. */
  static setSaturaRate(target: Display | undefined, on: boolean, rate?: number): void {
    if (target) target.matrix = on ? (rate ? scaled(rate, rate, rate) : UIUtils.GrayMatrixFilter) : null;
  }

  static setImageColor(image: Image, colour: number): void {
    image.matrix = tintOf(colour);
  }

  /** Enables or disables touches and the press effect of an object, optionally with a click sound. */
  static setBtnEffect(target: Display | undefined, on = true, withSound = false): void {
    if (!target) return;
    target.touchEnabled = on;
    setPressEffect(target, on);
    if (!on) target.off(TouchEvent.TAP, playClick, UIUtils);
    else if (withSound) target.on(TouchEvent.TAP, playClick, UIUtils);
  }

  static removeAllEvents(target: Dispatcher | undefined, type?: string): void {
    target?.offAll(type);
  }

  static setLinkJump(label: Label, on: boolean): void {
    if (on) label.on(UIEvent.LINK, followLink, UIUtils);
    else label.off(UIEvent.LINK, followLink, UIUtils);
  }

  /** Calls back whenever the group is scrolled to its end. */
  static setGroupBottomCallback(group: Group, on = true, callback?: Handler, target?: unknown): void {
    group.offAll(BOTTOM_REACHED);
    group.off(UIEvent.PROPERTY_CHANGE, reportBottom, UIUtils);
    if (!on || !callback) return;
    group.on(BOTTOM_REACHED, callback, target);
    group.on(UIEvent.PROPERTY_CHANGE, reportBottom, UIUtils);
  }

  /** Despite the name, only moves the scroll position back into the content. */
  static listAutoSort(list: Group): void {
    if (!(list instanceof List)) return;
    list.scrollV = within(list.scrollV, list.contentHeight - list.height);
    list.scrollH = within(list.scrollH, list.contentWidth - list.width);
  }

  static scrollerFinish(scroller: Scroller): void {
    scroller.finish();
  }

  static getChildsByName(container: Group | undefined, name: string): Display[] {
    return container?.children.filter(child => child.name === name) ?? [];
  }

  static setObjectVisible(visible: boolean, ...objects: (Display | undefined)[]): void {
    for (const object of objects) if (object) object.visible = visible;
  }

  /** Closes all views on a layer. */
  static closeFullView(layerName: string): void {
    const layer = LayerManager.getLayer(layerName);
    for (const view of App.ViewMgr.viewsIn(layer)) App.ViewMgr.closeView(view);
  }

  /** Closes all windows and line-ups above the city, or above the scene that replaces it. */
  static closeWindows(): void {
    for (const layer of WINDOW_LAYERS) UIUtils.closeFullView(layer);
    UIUtils.closeLineUps();
  }

  /** Closes the line-up that is being edited. */
  static closeLineUps(): void {
    for (const view of LINE_UP_EDITORS) App.ViewMgr.close(view);
  }

  /** Resets a pooled object for its next use. Returns false if there is none. */
  static objReset(target: (Display & { ObjectPoolKey?: string }) | undefined): boolean {
    if (!target) return false;
    RESETS[target.ObjectPoolKey ?? '']?.(target);
    return true;
  }
}

const BOTTOM_REACHED = 'bottomReached';

const playClick = (): void => App.SoundManager.playClickEffect();

function followLink({ data }: { data?: string }): void {
  if (data) JumpUtils.jumpToView(Number.parseInt(data, 10));
}

function reportBottom({ target, data: property }: { target: Group; data?: string }): void {
  if (property !== 'scrollV' || target.scrollV <= 0) return;
  const { layout } = target;
  const downwards = layout instanceof TileLayout || (layout instanceof LinearLayout && layout.vertical);
  if (downwards && target.height + target.scrollV >= target.contentHeight) target.emit(BOTTOM_REACHED);
}

function resetBase(target: Display): void {
  Object.assign(target, {
    scaleX: 1,
    scaleY: 1,
    alpha: 1,
    rotation: 0,
    anchorOffsetX: 0,
    anchorOffsetY: 0,
    horizontalCenter: NaN,
    verticalCenter: NaN,
    x: 0,
    y: 0,
  });
}

const noSize = { width: 0, height: 0, blend: 'normal' };

/** How to reset pooled objects, by pool key. */
const RESETS: Record<string, (target: any) => void> = {
  Image(image: Image) {
    stopTweens(image);
    resetBase(image);
    Object.assign(image, noSize, { name: '', source: '' });
  },
  BitmapLabel(label: BitmapLabel) {
    stopTweens(label);
    resetBase(label);
    Object.assign(label, { font: '', text: '', lineSpacing: 0 });
  },
  Label(label: Label) {
    resetBase(label);
    label.text = '';
  },
  Button(button) {
    resetBase(button);
    button.label = '';
  },
  Group(group: Group) {
    stopTweens(group);
    group.removeChildren();
    resetBase(group);
    Object.assign(group, noSize);
  },
  HomeBtn(button) {
    button.name = '';
    button.setActivity(false);
  },
  Clip(clip: Clip) {
    clip.reset();
  },
  ModelUnit(unit) {
    Object.assign(unit, {
      x: 0,
      y: 0,
      horizontalCenter: NaN,
      verticalCenter: NaN,
      alpha: 1,
      scaleX: 1,
      scaleY: 1,
      anchorOffsetX: 0,
      anchorOffsetY: 0,
      matrix: null,
      visible: true,
    });
  },
};
