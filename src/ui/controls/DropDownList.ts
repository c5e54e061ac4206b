import { App } from '../../core/App';
import {
  type CheckBox,
  Component,
  classes,
  type Image,
  type ItemTap,
  type Label,
  type List,
  Rows,
  type Scroller,
  stopTweens,
  type TextRun,
  tween,
  UIEvent,
} from '../../engine';

export interface DropDownEntry {
  str?: string;
  textFlow?: TextRun[];
  /** Index in the full list, which `backFunc` receives. */
  idx: number;
  [more: string]: unknown;
}

interface DropDownConfig {
  itemDatas: DropDownEntry[];
  itemRenderName: string;
  imgBg: string;
  bgWidth: number;
  btnUpImg: string;
  btnDownImg: string;
  /** Called with the chosen index. Returns whether the choice is accepted. */
  backFunc?: (index: number) => boolean;
  thisObj?: unknown;
  /** Whether the list opens upwards. */
  isUp?: boolean;
}

const SLIDE_MS = 300;

/** Shows the current choice. A tap slides the other entries out from behind a mask. */
export class DropDownList extends Component {
  declare ckSelect: CheckBox & { bg: Image; str: Label };
  declare scroller: Scroller;
  declare list: List;
  declare imgBg: Image;
  declare imgMask: Image;

  initUpListY = 0;
  initDropListY = 0;
  itemDatas: DropDownEntry[] = [];
  readonly #others = new Rows<DropDownEntry>();
  #config!: DropDownConfig;

  constructor() {
    super();
    // The component also covers the area into which the list opens. Until then, touches there must pass through.
    this.touchThrough = true;
  }

  init(config: DropDownConfig, selected = 0): void {
    this.#config = config;
    this.initDropListY = this.ckSelect.height;
    this.itemDatas = [...config.itemDatas];
    this.imgBg.source = this.imgMask.source = config.imgBg;
    this.scroller.mask = this.imgMask;
    this.list.renderer = config.itemRenderName;
    this.list.rows = this.#others;
    this.#choose(this.itemDatas[selected]);
    this.list.onPermanent(UIEvent.ITEM_TAP, this.#onItemTap, this);
    this.ckSelect.on(UIEvent.CHANGE, this.#onToggle, this);
    this.scroller.width = this.imgMask.width = config.bgWidth;
    App.TimerManager.doFrame(1, 1, this.#fitSize, this);
  }

  close(): void {
    this.list.off(UIEvent.ITEM_TAP, this.#onItemTap, this);
    this.ckSelect.off(UIEvent.CHANGE, this.#onToggle, this);
  }

  #fitSize(): void {
    const { contentWidth, contentHeight } = this.list;
    this.scroller.width = this.imgMask.width = contentWidth;
    this.scroller.height = this.imgMask.height = contentHeight;
    this.imgMask.y = this.#config.isUp ? this.initUpListY - contentHeight : this.initDropListY;
    this.scroller.y = this.#closedY;
  }

  get #closedY(): number {
    return this.#config.isUp ? this.initUpListY : this.initDropListY - this.list.contentHeight;
  }

  get #openY(): number {
    return this.#config.isUp ? this.initUpListY - this.list.contentHeight : this.initDropListY;
  }

  #onToggle(): void {
    const open = this.ckSelect.selected;
    this.ckSelect.bg.source = open ? this.#config.btnDownImg : this.#config.btnUpImg;
    tween(this.scroller).to({ y: open ? this.#openY : this.#closedY }, SLIDE_MS);
  }

  #onItemTap({ data }: { data: ItemTap<DropDownEntry> }): void {
    const { idx } = data.item;
    if (!this.#config.backFunc?.call(this.#config.thisObj, idx)) return;
    this.#choose(this.itemDatas.find(entry => entry.idx === idx));
    stopTweens(this.scroller);
    this.scroller.y = this.#closedY;
  }

  /** Shows an entry in the header, puts all others into the list, and closes it. */
  #choose(chosen: DropDownEntry | undefined): void {
    this.ckSelect.selected = false;
    this.ckSelect.bg.source = this.#config.btnUpImg;
    if (chosen?.str) this.ckSelect.str.text = chosen.str;
    if (chosen?.textFlow) this.ckSelect.str.textFlow = chosen.textFlow;
    this.#others.replaceAll(this.itemDatas.filter(entry => entry !== chosen));
  }
}

classes.add({ DropDownList });
