import { App } from '../../core/App';
import { type DialogRules, DialogView, withSkin } from '../../ui';
import { NewSystemOpenConst } from './NewSystemOpenConst';
import { NewSystemOpenProxy } from './NewSystemOpenProxy';
import { showGift } from './present';

const CLOSES_AFTER_SECONDS = 5;
const LIGHT = { name: 'jscg_mc_gy', scale: 1.25 };

/** Popup of a system that has opened. Its gift is claimed automatically after a few seconds. */
export class NewSystemOpenGetView extends withSkin(DialogView, 'NewSystemOpenGetSkin') {
  protected override readonly dialog: DialogRules = {};
  limitTime = CLOSES_AFTER_SECONDS;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tipsLb.text = App.tr(12202);
    this.effectGrp.scaleX = this.effectGrp.scaleY = LIGHT.scale;
  }

  override open(): void {
    super.open();
    this.limitTime = CLOSES_AFTER_SECONDS;
    for (const part of [this.getBtn, this.rt]) this.scope.tap(part, this.#claim, this);
    const { newSystemOpen } = App.UserData;
    const next = newSystemOpen.getShowSystemInfo();
    if (!next) return;
    // After the reply to an earlier claim, the popup would claim the gift of the next system.
    this.scope.on(NewSystemOpenConst.NEWSYSTEMOPEN_DATA_UPDATE, () => {
      if (newSystemOpen.ap.includes(next.id)) this.closeSelf();
    });
    this.iconImg.source = next.icon;
    showGift(this.scope, this.itemGrp, next, { isBottom: true, textSize: 19, isDeep: true });
    if (!newSystemOpen.getRed()) return;
    this.scope.clip(this.effectGrp, LIGHT.name);
    this.scope.every(1000, this.#count, this);
    this.#count();
  }

  #count(): void {
    this.getBtn.label = App.tr(12204, this.limitTime--);
    if (!this.limitTime) this.#claim();
  }

  #claim(): void {
    const next = App.UserData.newSystemOpen.getShowSystemInfo();
    if (next) void NewSystemOpenProxy.inst().openGetPreviewRewardReq(next.id);
    this.closeSelf();
  }
}
