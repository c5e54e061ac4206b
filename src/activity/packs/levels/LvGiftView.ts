import { follow } from '../../../common/activity/follow';
import { FREE, payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { Rows } from '../../../engine';
import { ItemConfig, Row, StringUtils, showItems, withSkin } from '../../../ui';
import { disableIfOver } from '../../framework/sales';
import { leadToExperience } from '../experience';
import { ItemState, type LevelPack, lvGift, priceOf, rowsOf } from './activity';

/** Default banner of versions without one. */
const BANNER = 'com_banner_djlb_png';

export class LvGiftView extends withSkin(BaseUiView, 'LvGiftViewSkinSkin') {
  override open(): void {
    super.open();
    this.list.renderer = LvGiftItemRenderer;
    this.tips.textFlow = App.tr2(10107);
    const draw = () => {
      this.banner.source ||= BANNER;
      // The highest discount, such as "90%".
      this.bitmap.text = String(lvGift.data.atmp?.otherparam ?? '');
      this.list.rows = new Rows(rowsOf());
    };
    follow(this.scope, lvGift, { banner: this.banner, time: [this.leftTime, 10106], draw });
  }
}

const LOOKS = {
  [ItemState.DUIHUAN]: { text: 10103, bgStr: 'com_btn_yellow_png', skColor: '0x8B7761' },
  [ItemState.NODUIHUAN]: { text: 10105, bgStr: 'com_btn_green_png', skColor: '0x6F8C4A' },
  [ItemState.DUIHUANEND]: { text: 10104, bgStr: 'com_btn_yellow_png', skColor: '0x8B7761' },
};

export class LvGiftItemRenderer extends withSkin(Row<LevelPack>, 'LvGiftItemRendererSkin') {
  override get recordId(): number {
    return this.data.taskId;
  }

  protected override draw(pack: LevelPack): void {
    const { taskId, state, level, orgPrice, reward } = pack;
    const price = priceOf(pack);
    const priced = (text: number, { k, v }: { k: number; v: number }) => ({
      head: App.tr(text),
      id: k,
      text: StringUtils.getResourcesStr(v),
    });
    this.lv.textFlow = App.tr2(10100, level);
    this.oldPrice.data = priced(10101, orgPrice[0] ?? FREE);
    this.newPrice.data = priced(10102, price);
    showItems(this.scope, this.list, reward, { scale: 0.8, gap: 8 });
    const { text, ...look } = LOOKS[state];
    Object.assign(this.btnGet, look, { label: App.tr(text) });
    this.btnGet.setStroke();
    this.btnGet.setEnabled(state !== ItemState.DUIHUANEND);
    this.btnGet.setRedPoint(state === ItemState.DUIHUAN && !price.v);
    if (price.v && state !== ItemState.DUIHUANEND && disableIfOver(lvGift, this.btnGet)) return;
    const buy = () =>
      payFor(() => priceOf(lvGift.data.vo[taskId] ?? pack), {
        refused: () => price.v > 0 && lvGift.refusal(),
        ask: price.v ? ({ k, v }) => [10108, v, ItemConfig.getItemName(k)] : undefined,
        pay: () => void lvGift.claim(taskId),
      });
    if (state === ItemState.DUIHUAN) this.scope.tap(this.btnGet, buy);
    if (state === ItemState.NODUIHUAN) this.scope.tap(this.btnGet, leadToExperience);
  }
}
