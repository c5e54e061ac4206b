import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameUtils } from '../../core/GameUtils';
import { Scope } from '../../core/scope';
import { BaseUiView } from '../../core/views/BaseUiView';
import {
  type Group,
  HorizontalLayout,
  type Image,
  ItemRenderer,
  type Label,
  UIEvent,
  VerticalLayout,
} from '../../engine';
import { type Button, CommonListBase, ItemIconView } from '../../ui';
import type { HubEntry } from './ExpeditionConfig';
import { enter, type Ways } from './modes';
import { hallEvents } from './reds';

const ENTER = 2405;
const NOT_YET = 2406;
const DOUBLE = { type: 'Image', createParam: ['com_font_sbei2_png'], decorateInfo: { width: 57, height: 53 } };

/** A mode's row: what it is, what it gives, and the way in. */
export abstract class HubRenderer extends ItemRenderer<HubEntry> {
  declare scgp: Group;
  declare desc0: Label;
  declare desc1: Label;
  declare desc2: Label;
  declare info: Button;
  declare gobtn: Button;

  protected abstract readonly picture: Image;
  protected abstract readonly ways: Ways;
  protected abstract readonly hall: number;

  readonly #scope = new Scope();
  #rewards?: CommonListBase;
  #doubled = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(UIEvent.REMOVED, this.onRemoveStage, this);
  }

  protected override dataChanged(): void {
    if (!this.data) return;
    const { sysid, desc1, desc2, banner, rewards, red } = this.data;
    const open = GameUtils.systemCanOpen(sysid, false);
    this.#scope.clear();
    this.#showRewards(rewards);
    this.desc1.visible = this.desc1.includeInLayout = open;
    this.desc0.visible = this.desc0.includeInLayout = !open;
    this.desc1.textFlow = desc1;
    this.desc0.text = GameUtils.lockedBy(sysid);
    this.desc2.textFlow = desc2;
    this.gobtn.label = App.tr(open ? ENTER : NOT_YET);
    this.gobtn.setBgGray(!open);
    this.gobtn.setRedPoint(open && red > 0);
    this.picture.source = banner?.replace('.', '_') || 'mrfb_img_mrfb_png';
    this.setTargetImg(open);
    this.#scope.tap(this.info, this.showDesc, this);
    this.#scope.tap(this.gobtn, this.goSysTem, this);
  }

  #showRewards(rewards: HubEntry['rewards']): void {
    this.#rewards ??= this.#makeRewards();
    this.#rewards.open();
    this.#rewards.refreshList(rewards);
  }

  #makeRewards(): CommonListBase {
    const layout = Object.assign(new HorizontalLayout(), { gap: 10, verticalAlign: 'middle' });
    const { width, height } = this.scgp;
    const list = new CommonListBase({
      render: ItemIconView,
      layout,
      canScroller: true,
      arrowScale: 0.6,
      width,
      height,
    });
    this.scgp.addChild(list);
    return list;
  }

  showDesc(): void {
    const { systitle, sysdesc } = this.data!;
    App.EventMgr.event(CommEvent.SHOW_HELP_FORM, { title: App.tr(systitle), describ: App.tr(sysdesc) });
  }

  goSysTem(): void {
    const { sysid } = this.data!;
    if (!GameUtils.systemCanOpen(sysid)) return;
    this.entering();
    const way = this.ways[sysid];
    if (way) enter(way, this.hall);
  }

  protected entering(): void {}

  /** Marks a mode whose rewards an activity doubles. */
  setTargetImg(open: boolean): void {
    const visible = open && Boolean(App.UserData.look('doubleDrop')?.showTarget?.(this.data!.sysid));
    if (visible && !this.#doubled) GameUtils.decorateDisplay(this.gobtn, DOUBLE);
    this.#doubled ||= visible;
    if (this.#doubled) GameUtils.decorateDisplay(this.gobtn, { visible });
  }

  onRemoveStage(): void {
    this.#scope.clear();
    this.#rewards?.close();
  }
}

/** The list of a hall. It comes back where the player left it. */
export abstract class HubListView extends BaseUiView {
  commonList?: CommonListBase<HubEntry>;

  protected abstract readonly renderer: new () => HubRenderer;
  protected abstract place: number;
  protected abstract entries(): HubEntry[];
  protected abstract redOf(system: number): number;

  override open(): void {
    super.open();
    this.commonList ??= this.#makeList();
    this.commonList.resetWH(this.width, this.height - 21);
    this.commonList.open();
    this.commonList.refreshList(this.entries());
    this.scrollToLast();
    this.commonList.setListChangeEndCallback(() => this.recordSv());
    this.scope.on(['AVATAR_UPDATE_PUSH', ...hallEvents()], this.updateRed, this);
  }

  #makeList(): CommonListBase<HubEntry> {
    const layout = Object.assign(new VerticalLayout(), { gap: 12, horizontalAlign: 'justify', verticalAlign: 'top' });
    const list = new CommonListBase<HubEntry>({ render: this.renderer, layout, isNest: true, canScroller: true });
    list.y = 10;
    this.addChild(list);
    return list;
  }

  scrollToLast(): void {
    this.commonList!.itemList.validateNow();
    this.commonList!.setScrollV(this.place);
  }

  recordSv(): void {
    this.place = this.commonList!.getScrollV();
  }

  updateRed(): void {
    const rows = this.commonList!.getDataSource();
    for (const entry of rows.source) {
      entry.red = this.redOf(entry.sysid);
      rows.itemUpdated(entry);
    }
  }

  override close(): void {
    this.commonList?.setListChangeEndCallback();
    this.commonList?.close();
    super.close();
  }
}
