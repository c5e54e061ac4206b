import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { setting } from '../../core/GameData';
import { ui } from '../../core/ui';
import { JOIN_LEGION } from '../../core/views/screens';
import { ItemRenderer, Rows, UIEvent } from '../../engine';
import { ChatNewConfig, ColorUtils, DialogView, escapeText, ItemConfig, withSkin } from '../../ui';
import { cardOf, limitOf } from './catalogue';
import { canGive, heroSoulCatalog, type ItemRequest } from './mode';

/** Chat channels. */
const [WORLD, LEGION] = [2, 4];

/** An item that the player can ask for. */
export class HeroSoulCatalogAskGiveItemRenderer extends withSkin(
  ItemRenderer<number>,
  'HeroSoulCatalogAskGiveItemRendererSkin',
) {
  protected override dataChanged(): void {
    const look = { isBottom: false, popItemTips: false };
    this.icon.show({ k: this.data, v: 0 }, look);
  }
}

/** Asks other players for an item that a card requires. */
export class HeroSoulCatalogAskGiveView extends withSkin(DialogView, 'HeroSoulCatalogAskGiveSkin') {
  protected override readonly dialog = { title: 21127 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTip.text = App.tr(21128);
    this.btnWorld.label = App.tr(21130);
    this.btnUnion.label = App.tr(21131);
    this.listItem.renderer = HeroSoulCatalogAskGiveItemRenderer;
  }

  override open(cardId: number): void {
    super.open();
    this.listItem.rows = new Rows((cardOf(cardId)?.material ?? []).map(({ k }) => k));
    this.listItem.selectedIndex = 0;
    this.scope.tap(this.btnWorld, () => this.#ask(WORLD));
    this.scope.tap(this.btnUnion, () => this.#ask(LEGION));
    heroSoulCatalog.follow(this.scope, () => {
      const max = limitOf('get');
      const left = Math.max(0, max - heroSoulCatalog.data.pg);
      this.labCount.textFlow = App.tr2(left ? 21129 : 21151, left, max);
    });
  }

  /** Returns the id of the text that says why the player cannot ask now, or `undefined`. */
  #refusal(channel: number): number | undefined {
    const { cd: waitingTime, pg: requestsToday } = heroSoulCatalog.data;
    if (waitingTime.left() > 0) return 21132;
    if (requestsToday >= limitOf('get')) return 21133;
    const minLevel = Number(ChatNewConfig.chat_base[WORLD]?.speaklevel ?? 0);
    return channel === WORLD && App.UserData.avatar.level < minLevel ? 21134 : undefined;
  }

  #ask(channel: number): void {
    const item: number | undefined = this.listItem.rows.getItemAt(this.listItem.selectedIndex);
    if (item === undefined) return;
    if (channel === LEGION && !App.UserData.find('unio')?.getLegion()?.id) {
      App.ViewMgr.open(JOIN_LEGION);
      return;
    }
    const refusal = this.#refusal(channel);
    if (refusal) {
      ui.toast(App.tr(refusal));
      return;
    }
    void heroSoulCatalog.proxy.sendAskGiveReq(item, channel);
    this.closeSelf();
  }
}

/** Gives another player the requested item. */
export class HeroSoulCatalogGiveView extends withSkin(DialogView, 'HeroSoulCatalogGiveSkin') {
  protected override readonly dialog = { title: 21139, closeButtons: ['btnCancel'] };

  override open(wish: ItemRequest): void {
    super.open();
    const { itemId, receiveName } = wish;
    this.btnCancel.label = App.tr(21140);
    this.btnConfirm.label = App.tr(21136);
    this.labOwn.text = App.tr(21150);
    this.labTips.textFlow = App.tr2(21149, ItemConfig.getItemName(itemId), escapeText(receiveName));
    this.icon.show({ k: itemId, v: 1 }, { isBottom: false });
    this.scope.tap(this.btnConfirm, () => this.#give(wish));
    heroSoulCatalog.follow(this.scope, () => {
      const max = limitOf('give');
      const left = Math.max(0, max - heroSoulCatalog.data.g);
      const own = ItemConfig.getItemCount(itemId);
      this.labGive.textFlow = App.tr2(left ? 21148 : 21152, left, max);
      this.extraItem.data = { k: itemId, own, format: `<font color=${ColorUtils.enough(own > 0)}>{1}</font>` };
    }, [CommEvent.DAOJU_GX]);
  }

  #give({ receiveId, itemId, time }: ItemRequest): void {
    if (!canGive()) ui.toast(App.tr(21154));
    else if (!ItemConfig.getItemCount(itemId)) ui.toast(App.tr(21153));
    else {
      void heroSoulCatalog.proxy.giveReq(receiveId, itemId, time);
      this.closeSelf();
    }
  }
}

/** A quality of cards, selected if its red dots are hidden. */
export class HeroSoulCatalogSettingItemRenderer extends withSkin(
  ItemRenderer<number>,
  'HeroSoulCatalogSettingItemRendererSkin',
) {
  protected override dataChanged(): void {
    this.labDesc.textFlow = App.tr2(21140 + this.data);
  }
}

/** Selects the qualities of cards whose red dots are hidden. */
export class HeroSoulCatalogSettingView extends withSkin(DialogView, 'HeroSoulCatalogSettingSkin') {
  protected override readonly dialog = { title: 21138 };

  override open(): void {
    super.open();
    const qualities = String(setting('soulcard_init', 'shield'))
      .split(',')
      .filter(Boolean)
      .map(Number)
      .sort((a, b) => a - b);
    this.btnConfirm.label = App.tr(21136);
    this.listItem.renderer = HeroSoulCatalogSettingItemRenderer;
    this.listItem.allowMultipleSelection = true;
    this.listItem.rows = new Rows(qualities);
    this.listItem.selectedIndices = heroSoulCatalog.data.nr
      .map(quality => qualities.indexOf(quality))
      .filter(at => at >= 0);
    this.scope.listen(this.listItem, UIEvent.CHANGE, () => App.SoundManager.playClickEffect());
    this.scope.tap(this.btnConfirm, () => {
      const muted = this.listItem.selectedIndices.map(index => qualities[index]);
      void heroSoulCatalog.proxy.setRedRemindReq(muted.join(';'));
      this.closeSelf();
    });
  }
}
