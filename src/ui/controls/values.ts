import { App } from '../../core/App';
import {
  type CheckBox,
  Component,
  classes,
  forward,
  type Image,
  type ItemTap,
  type Label,
  type List,
  type PushButton,
  Rows,
  type Scroller,
  SliderH,
  type TextRun,
  TouchEvent,
  tween,
  UIEvent,
} from '../../engine';
import type { ProgressBar } from './ProgressBar';

declare module '../../engine/skin/components' {
  interface Components {
    DropDownList: DropDownList;
    FastSelectValueItem: FastSelectValueItem;
    HSlider: HSlider;
    HorizontalSlider: HorizontalSlider;
  }
}

export interface DropDownEntry {
  str?: string;
  textFlow?: TextRun[];
  /** The entry's place in the full list, handed to `backFunc`. */
  idx: number;
  [more: string]: unknown;
}

export interface DropDownConfig {
  itemDatas: DropDownEntry[];
  itemRenderName: string;
  imgBg: string;
  bgWidth: number;
  btnUpImg: string;
  btnDownImg: string;
  /** True accepts the choice. */
  backFunc?: (index: number) => boolean;
  thisObj?: unknown;
  isUp?: boolean;
}

const SLIDE_MS = 300;

/** Shows the current choice; a tap slides the others out from behind a mask. */
export class DropDownList extends Component {
  declare ckSelect: CheckBox & { bg: Image; str: Label };
  declare scroller: Scroller;
  declare list: List;
  declare imgBg: Image;
  declare imgMask: Image;

  initUpListY = 0;
  initDropListY = 40;
  itemDatas: DropDownEntry[] = [];
  private readonly others = new Rows<DropDownEntry>();
  private config!: DropDownConfig;

  init(config: DropDownConfig, selected = 0): void {
    this.config = config;
    this.itemDatas = [...config.itemDatas];
    this.imgBg.source = this.imgMask.source = config.imgBg;
    this.scroller.mask = this.imgMask;
    this.list.renderer = config.itemRenderName;
    this.list.rows = this.others;
    this.choose(this.itemDatas[selected]);
    this.list.on(UIEvent.ITEM_TAP, this.onItemTap, this);
    this.ckSelect.on(UIEvent.CHANGE, this.onToggle, this);
    this.scroller.width = this.imgMask.width = config.bgWidth;
    App.TimerManager.doFrame(1, 1, this.fit, this);
  }

  close(): void {
    this.list.off(UIEvent.ITEM_TAP, this.onItemTap, this);
    this.ckSelect.off(UIEvent.CHANGE, this.onToggle, this);
  }

  private fit(): void {
    const { contentWidth, contentHeight } = this.list;
    this.scroller.width = this.imgMask.width = contentWidth;
    this.scroller.height = this.imgMask.height = contentHeight;
    this.imgMask.y = this.config.isUp ? this.initUpListY - contentHeight : this.initDropListY;
    this.scroller.y = this.closedY;
  }

  private get closedY(): number {
    return this.config.isUp ? this.initUpListY : this.initDropListY - this.list.contentHeight;
  }

  private get openY(): number {
    return this.config.isUp ? this.initUpListY - this.list.contentHeight : this.initDropListY;
  }

  private onToggle(): void {
    const open = this.ckSelect.selected;
    this.ckSelect.bg.source = open ? this.config.btnDownImg : this.config.btnUpImg;
    tween(this.scroller).to({ y: open ? this.openY : this.closedY }, SLIDE_MS);
  }

  private onItemTap({ data }: { data: ItemTap<DropDownEntry> }): void {
    const { idx } = data.item;
    if (!this.config.backFunc?.call(this.config.thisObj, idx)) return;
    this.choose(this.itemDatas.find(entry => entry.idx === idx));
    this.scroller.y = this.closedY;
  }

  /** The header shows one entry, the list all others, closed. */
  private choose(chosen: DropDownEntry | undefined): void {
    this.ckSelect.selected = false;
    this.ckSelect.bg.source = this.config.btnUpImg;
    if (chosen?.str) this.ckSelect.str.text = chosen.str;
    if (chosen?.textFlow) this.ckSelect.str.textFlow = chosen.textFlow;
    this.others.replaceAll(this.itemDatas.filter(entry => entry !== chosen));
  }
}

/** An amount with buttons for one and ten, kept between a minimum and a maximum. */
export class FastSelectValueItem extends Component {
  declare valueLb: Label;
  declare subTenBtn: PushButton;
  declare subBtn: PushButton;
  declare addBtn: PushButton;
  declare addTenBtn: PushButton;

  value = 0;
  maxValue = 0;
  minValue = 0;
  changeHandler: ((value: number) => void) | undefined;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const steps: [PushButton, string, number][] = [
      [this.subTenBtn, TouchEvent.BEGIN, -10],
      [this.subBtn, TouchEvent.END, -1],
      [this.addBtn, TouchEvent.BEGIN, 1],
      [this.addTenBtn, TouchEvent.END, 10],
    ];
    for (const [button, type, step] of steps) button.wire(type, () => this.change(step), this);
    this.wire(UIEvent.ADDED, () => this.setValue(0), this);
  }

  private change(step: number): void {
    this.value += step;
    this.refresh();
  }

  private refresh(): void {
    this.value = Math.min(Math.max(this.value, this.minValue), this.maxValue);
    this.valueLb.text = String(this.value);
    this.changeHandler?.(this.value);
  }

  initValue(value: number, maximum: number, minimum: number): void {
    this.value = value;
    this.maxValue = maximum;
    this.minValue = minimum;
    this.refresh();
  }

  setValue(value: number): void {
    this.value = value;
  }
  getValue(): number {
    return this.value;
  }
  setMaxValue(maximum: number): void {
    this.maxValue = maximum;
  }
  setMinValue(minimum: number): void {
    this.minValue = minimum;
  }
  setChangeCallback(callback?: (value: number) => void): void {
    this.changeHandler = callback;
  }
}

export class HSlider extends SliderH {
  declare barStr: string;
  declare blockStr: string;
  declare gridStr: string;
}

forward(HSlider, {
  barStr: { part: 'track', as: 'source', standard: '' },
  blockStr: { part: 'thumb', as: 'source', standard: '' },
  gridStr: { part: 'track', as: 'scale9Grid', standard: '1,1,1,1' },
});

type Listener = ((value?: number) => void) | undefined;

/** A slider whose track is filled left of the knob. */
export class HorizontalSlider extends Component {
  declare proBar: ProgressBar;
  declare slider: SliderH;

  baseHeight = '39';
  private minNum = 0;
  private maxNum = 100;
  private sliValue = 0;
  private changed: Listener;
  private changedTarget: unknown;
  private started: Listener;
  private startedTarget: unknown;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.proBar.slideDuration = 0;
    // The knob's middle runs over the track less one knob, and the filled part ends under it.
    const half = (this.slider.thumb?.width ?? 0) / 2;
    Object.assign(this.proBar, { percentWidth: NaN, left: half, right: half });
  }

  openListener(): void {
    this.proBar.minimum = 0;
    this.proBar.maximum = this.slider.maximum;
    this.slider.on(UIEvent.CHANGE_START, this.onStart, this);
    this.slider.on(UIEvent.CHANGE, this.onChange, this);
  }

  removeListener(): void {
    this.slider.off(UIEvent.CHANGE_START, this.onStart, this);
    this.slider.off(UIEvent.CHANGE, this.onChange, this);
  }

  get miniNum(): number {
    return this.minNum;
  }
  set miniNum(value: number) {
    this.minNum = this.slider.minimum = this.proBar.minimum = value;
  }

  get maxiNum(): number {
    return this.maxNum;
  }
  set maxiNum(value: number) {
    this.maxNum = this.slider.maximum = this.proBar.maximum = value;
  }

  get sliderValue(): number {
    return this.sliValue;
  }
  set sliderValue(value: number) {
    this.resetSliderValue(value);
    this.changed?.call(this.changedTarget);
  }

  setSliderChangeHandler(callback: Listener, target?: unknown): void {
    this.changed = callback;
    this.changedTarget = target;
  }

  setSliderStartHandler(callback: Listener, target?: unknown): void {
    this.started = callback;
    this.startedTarget = target;
  }

  /** Shows a value without telling anybody. */
  resetSliderValue(value: number): void {
    this.sliValue = this.slider.value = this.proBar.value = value;
  }

  private onStart(): void {
    this.started?.call(this.startedTarget);
  }

  private onChange(): void {
    this.proBar.value = this.sliValue = this.slider.pendingValue;
    this.changed?.call(this.changedTarget);
  }
}

classes.add({ DropDownList, FastSelectValueItem, HSlider, HorizontalSlider });
