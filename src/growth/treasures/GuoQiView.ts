import { showLines } from '../../common/gear';
import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { EventName } from '../../core/EventMgr';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { SHOP_WINDOW } from '../../core/views/screens';
import { Component, TouchEvent } from '../../engine';
import { Feature, platform } from '../../start/platform';
import { attributes, withSkin } from '../../ui';
import { GuoQiConfig } from './GuoQiConfig';
import { TREASURE_CHOICE, TREASURE_CULTIVATION } from './GuoQiCtrl';
import { GuoQiEvent } from './GuoQiEvent';
import { CULTIVATE, FILL } from './MyGuoQiView';
import { showStars } from './stars';

const RESONANCES_VIEW = 30709;
/** Entrance and id of the shop that sells treasures. */
const TREASURE_SHOP_ARGS = [1, 102] as const;
const EMPTY = 'gq_img_hgqbz_png';

/** Attributes that are shown while no treasure adds any: attack, life and both defences. */
const DEFAULT_ATTRIBUTES = [103, 203, 303, 403].map(k => ({ k, v: 0 }));

/** Events after which a slot may look different. */
const CHANGES: EventName<any>[] = [
  GuoQiEvent.GUOQI_SHOW,
  GuoQiEvent.GUOQI_RED,
  CommEvent.DAOJU_GX,
  AvatarEvent.AVATAR_UPDATE_PUSH,
];

/** Skin states by the number of open slots. They show the open slots and the next one. */
const ARRANGEMENTS = ['lv1', 'lv1', 'lv1', 'lv2', 'lv3', 'lv4', 'lv4'];

/** Slot of the player, with its treasure. */
export class GuoQiSlot extends withSkin(Component, 'GuoQiSlotSkin') {
  #slot = 0;

  constructor() {
    super();
    this.onPermanent(TouchEvent.TAP, this.#tap, this);
  }

  show(slot: number): void {
    this.#slot = slot;
    const { guoqi } = App.UserData;
    const ware = guoqi.getwsMsg(guoqi.guoqiData.pw[slot] ?? 0);
    const row = ware && GuoQiConfig.getGuoQiMsg(ware.tid);
    const isLocked = !ware && slot > guoqi.openSlotCount;
    // `pinzhi` is the frame in the colour of the quality, `jia` the plus in an empty slot.
    this.pinzhi.source = GuoQiConfig.getGuoqiImage(row?.quality) ?? EMPTY;
    this.icon.source = row?.icon ?? '';
    this.jia.visible = !ware && !isLocked;
    this.namePlate.visible = this.lvPlate.visible = Boolean(ware);
    this.gqname.text = row?.name ?? '';
    this.lv.text = String(ware?.lv ?? '');
    showStars(this.stars, ware?.s ?? 0);
    this.lock.visible = isLocked;
    this.lockTxt.text = App.tr(1155, GuoQiConfig.getOpenLv()[slot - 1]);
    this.red.visible = ware ? guoqi.gqRed(ware.id) : !isLocked && guoqi.getOtherGQ().length > 0;
  }

  #tap(): void {
    const { guoqi } = App.UserData;
    const uid = guoqi.guoqiData.pw[this.#slot];
    if (uid) {
      App.ViewMgr.open(TREASURE_CULTIVATION, uid, 0, this.#slot, 0);
      App.EventMgr.event(GuoQiEvent.GUOQI_BTNS, false);
    } else if (this.#slot > guoqi.openSlotCount) ui.toast(this.lockTxt.text);
    else App.ViewMgr.open(TREASURE_CHOICE, FILL, this.#slot);
  }
}

/** Tab with the treasures in the slots, and the attributes that they add to all generals. */
export class GuoQiView extends withSkin(BaseUiView, 'GuoQiSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tip.text = App.tr(1154);
    this.mygqBtn.label = App.tr(1166);
    this.gongmingBtn.label = App.tr(1191);
    this.gqStorBtn.label = App.tr(144013);
  }

  override open(): void {
    super.open();
    this.gqStorBtn.excluded = !platform.checkFuncON(Feature.treasureShop);
    this.scope.tap(this.mygqBtn, () => App.ViewMgr.open(TREASURE_CHOICE, CULTIVATE));
    this.scope.tap(this.gqStorBtn, () => App.ViewMgr.open(SHOP_WINDOW, ...TREASURE_SHOP_ARGS));
    this.scope.tap(this.gongmingBtn, () => App.ViewMgr.open(RESONANCES_VIEW));
    this.scope.on(GuoQiEvent.GUOQI_ATTR, this.#showAttributes, this);
    this.scope.on(CHANGES, this.#showSlots, this);
    this.#showSlots();
    this.#showAttributes();
  }

  #showSlots(): void {
    const { guoqi } = App.UserData;
    this.currentState = ARRANGEMENTS[guoqi.openSlotCount] ?? '';
    for (const [index, slot] of [this.s1, this.s2, this.s3, this.s4, this.s5, this.s6].entries()) slot.show(index + 1);
    this.mygqBtn.setRedPoint(guoqi.fragmentRed());
    this.gongmingBtn.setRedPoint(guoqi.resonanceRed());
  }

  #showAttributes(): void {
    const { ats } = App.UserData.guoqi.guoqiData.av;
    const shown = ats?.length ? [...ats].sort((a, b) => a.k - b.k) : DEFAULT_ATTRIBUTES;
    const lines = attributes(shown, { rounding: 'whole' }).map(({ name, text }) => App.tr(1156, name, text));
    showLines(this.attrs, lines);
  }
}
