import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { CommEvent } from '../core/CommEvent';
import type { GameEvent } from '../core/EventMgr';
import { ui } from '../core/ui';
import { LayerManager } from '../core/views/LayerManager';
import { BATTLE, CITY, FIGHT_OPENING, TOP_BAR } from '../core/views/screens';
import type { Reply } from '../core/wire/frame';
import { beforeDraw } from '../engine';
import { HELP, QUESTION } from './ask';
import type { CommonTipOptions } from './CommonTipView';
import type { Exchange } from './ExpExchangeView';
import type { HelpFormData } from './HelpView';
import { type ItemTipsRequest, openTips } from './itemTips';
import { TipsConfig } from './TipsConfig';

const EXCHANGE = 10804;

/** Layers whose screens need the top bar. */
const SCREENS = [LayerManager.UI_Main, LayerManager.UI_Main_Pop, LayerManager.UI];

/** Handles the events by which all modules show toasts, questions, help and item details. */
export class CommCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(CommEvent.SHOW_GET_ITEM, this.showGetItem, this);
    App.EventMgr.on(CommEvent.SHOW_CommonTipsForm, this.showCommonTips, this);
    App.EventMgr.on(CommEvent.SHOW_EXCHANGE_FORM, this.showExchangeForm, this);
    App.EventMgr.on(CommEvent.SHOW_HELP_FORM, this.showHelp, this);
    App.EventMgr.on(CommEvent.SHOW_TIPS, this.toast, this);
    App.EventMgr.on(CommEvent.CommEvent_ITEM_TIPS, this.showItemTips, this);
    App.EventMgr.on(CommEvent.CommEvent_TOP_CHANGE, this.topChange, this);
  }

  showGetItem({ data: { str, isTextFlow, source } }: GameEvent): void {
    ui.toast(str, isTextFlow, source);
  }

  showCommonTips({ data }: GameEvent<CommonTipOptions | undefined>): void {
    App.ViewMgr.open(QUESTION, data);
  }

  showExchangeForm({ data }: GameEvent<Exchange>): void {
    App.ViewMgr.open(EXCHANGE, data);
  }

  showHelp({ data }: GameEvent<HelpFormData>): void {
    App.ViewMgr.open(HELP, data);
  }

  /** Shows why a request was refused. */
  toast({ data }: GameEvent<Reply>): void {
    const { state } = data.head;
    ui.toast(TipsConfig.getTipContent(state) || `服务器异常状态码[${state}]`);
  }

  showItemTips({ data }: GameEvent<ItemTipsRequest>): void {
    openTips(data);
  }

  /** The view that sent this event is still opening or closing, so the top bar is updated at the end of the frame. */
  topChange(): void {
    beforeDraw(this.#fitTopBar, this);
  }

  /** Hides the top bar while a battle is the only open screen. */
  #fitTopBar(): void {
    const bar = App.ViewMgr.getOpenView(TOP_BAR);
    if (!bar) return;
    const openViews = SCREENS.reduce((sum, name) => sum + (LayerManager.getLayer(name)?.numChildren ?? 0), 0);
    const screens = openViews - Number(App.ViewMgr.isOpen(FIGHT_OPENING));
    bar.setVisible(!(App.ViewMgr.isOpen(BATTLE) && !App.ViewMgr.isOpen(CITY) && screens <= 0));
  }
}
