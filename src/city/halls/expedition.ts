import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { BaseUiView } from '../../core/views/BaseUiView';
import { LayerManager } from '../../core/views/LayerManager';
import { type Group, type Image, UIEvent } from '../../engine';
import type { ExpeditionHallSkin, ExpeditionMainSkin, ExpeditionRenderSkin } from '../../skins.gen';
import { ExpeditionConfig, type HubEntry } from './ExpeditionConfig';
import { HubListView, HubRenderer } from './HubListView';
import { EXPEDITION_WAYS } from './modes';
import { ExpeditionUtil } from './reds';

const WINDOW = 40001;
const LIST = 40002;
const SYSTEM = 24;

/** The hall of the challenges that a player takes on alone. */
export class ExpeditionMainView extends BaseUiView {
  constructor() {
    super();
    this.skinName = 'ExpeditionMainSkin';
    App.ViewMgr.registerSub(WINDOW, LIST, 'ExpeditionHallView');
  }

  override getContainer(): Group {
    return this.ctgp;
  }

  override open(...args: unknown[]): void {
    super.open();
    this.commdlg.open(true);
    this.scope.listen(this.commdlg, UIEvent.CLOSE, this.closeSelf, this);
    this.onSelectView(LIST, ...args);
  }

  onSelectView(view: number, ...args: unknown[]): void {
    if (!GameUtils.systemCanOpen(SYSTEM)) return;
    this.commdlg.setTitleTextFlow(App.tr2(2400));
    App.ViewMgr.open(view, ...args);
  }

  /** Left by the player's own wish: the list starts at its top again. */
  override closeSelf(): void {
    ExpeditionUtil.ExpeditionHallSv = 0;
    super.closeSelf();
  }

  override close(): void {
    this.commdlg.close();
    super.close();
  }
}

export class ExpeditionRender extends HubRenderer {
  protected readonly ways = EXPEDITION_WAYS;
  protected readonly hall = WINDOW;

  constructor() {
    super();
    this.skinName = 'ExpeditionRenderSkin';
  }

  protected get picture(): Image {
    return this.banner;
  }

  protected override entering(): void {
    ExpeditionConfig.listV = ExpeditionUtil.ExpeditionHallSv;
  }
}

export class ExpeditionHallView extends HubListView {
  protected readonly renderer = ExpeditionRender;

  constructor() {
    super();
    this.skinName = 'ExpeditionHallSkin';
    this.setResGp('release_expedition');
  }

  protected entries(): HubEntry[] {
    return ExpeditionConfig.getDragonList();
  }

  protected redOf(system: number): number {
    return ExpeditionUtil.getHallSysRed(system);
  }

  protected get place(): number {
    return ExpeditionUtil.ExpeditionHallSv;
  }
  protected set place(position: number) {
    ExpeditionUtil.ExpeditionHallSv = position;
  }
}

export interface ExpeditionMainView extends ExpeditionMainSkin {}
export interface ExpeditionRender extends ExpeditionRenderSkin {}
export interface ExpeditionHallView extends ExpeditionHallSkin {}
