import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { screen } from '../../core/screen';
import { BaseUiView } from '../../core/views/BaseUiView';
import { classes, type Group } from '../../engine';
import type { BagViewSkin } from '../../skins.gen';
import { ButtonList } from '../../ui';
import { BagEvent } from './BagEvent';

const SHARDS = [20724, 'spListView'] as const;
const PROPS = 20723;
const SYMBOLS = 47703;
const BOOKS = 20728;
const BOOK_SYSTEM = 45;

/** The tabs in their order: text, sub view and its class. The level that opens each stands in the tables. */
const TABS: [text: number, view: number, name: string][] = [
  [3308, PROPS, 'djListView'],
  [3310, 20725, 'artifactLIstView'],
  [3311, 20726, 'equipListView'],
  [3312, 20727, 'whLIstView'],
  [17225, SYMBOLS, 'SymbolBagMainView'],
  [11512, BOOKS, 'BagBookView'],
];

/** The bag: everything that the player holds and no general wears. */
export class BagMainView extends BaseUiView {
  #tabs!: ButtonList;

  constructor() {
    super();
    this.skinName = 'BagViewSkin';
    this.setResGp('release_bag');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [, view, name] of TABS) App.ViewMgr.registerSub(20103, view, name);
    App.ViewMgr.registerSub(20103, ...SHARDS);
  }

  override getContainer(): Group {
    return this.box;
  }

  override open(position = 0): void {
    super.open();
    for (const part of [this.backBtn, this.blackBg]) this.scope.tap(part, this.closeSelf, this);
    this.#makeTabs();
    const wanted = TABS[position]?.[1];
    this.#openFirst(wanted && this.#isShown(wanted) ? wanted : PROPS);
    this.redPoint();
    const { BAG_UPDATE, BAG_UPDATECITY, DAOJU_GX } = BagEvent;
    this.scope.on([BAG_UPDATE, BAG_UPDATECITY, DAOJU_GX, 'SYMBOL_ACTIVE'], this.redPoint, this);
  }

  #makeTabs(): void {
    const [texts, views] = [TABS.map(([text]) => App.tr(text)), TABS.map(([, view]) => view)];
    this.#tabs = new ButtonList(texts, views, this.onSelectView, this, { scale: 0.85 });
    this.#tabs.init();
    this.btns.removeChildren();
    this.btns.addChild(this.#tabs);
    for (const view of views) {
      this.#tabs.updateLock(view, this.#missingLevel(view) > 0);
      this.#tabs.updateShow(view, this.#isShown(view));
    }
  }

  /** Books have a tab once there are any, and talismans where their module is. */
  #isShown(view: number): boolean {
    if (view === SYMBOLS) return classes.get('SymbolBagMainView') !== undefined;
    if (view !== BOOKS) return true;
    return GameUtils.systemCanOpen(BOOK_SYSTEM, false) && Object.keys(App.UserData.book.bookInfo.bks).length > 0;
  }

  /** A locked tab says what it needs, and the first that is open takes its place. */
  #openFirst(view: number): void {
    if (this.#refused(view)) this.#tabs.openSeclectView(TABS.find(([, other]) => !this.#missingLevel(other))![1]);
    else this.#tabs.openSeclectView(view);
  }

  private onSelectView(view: number): void {
    if (!this.#refused(view)) this.#tabs.openSeclectView(view);
  }

  #refused(view: number): boolean {
    const level = this.#missingLevel(view);
    if (level) screen.toast(App.tr(2500, level));
    return level > 0;
  }

  /** The level that a tab still waits for; 0 when it is open. */
  #missingLevel(view: number): number {
    const level = App.UserData.bag.getOpenLv()[TABS.findIndex(([, other]) => other === view)] ?? 0;
    return App.UserData.avatar.level < level ? level : 0;
  }

  redPoint(): void {
    const symbol = App.UserData.look('symbol');
    this.#tabs.updateBtnRedPoint(PROPS, App.UserData.bag.redPoint);
    this.#tabs.updateBtnRedPoint(SYMBOLS, Boolean(symbol?.checkFragmentRed() || symbol?.checkActiveRed()));
  }

  override close(): void {
    this.btns.removeChildren();
    super.close();
  }
}

export interface BagMainView extends BagViewSkin {}
