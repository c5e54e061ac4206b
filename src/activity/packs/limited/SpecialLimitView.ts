import { follow } from '../../../common/activity/follow';
import { closeSale, priceOf, sellProduct } from '../../../common/product';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { by, DialogView, OVER_TEXT, Row, StringUtils, showOffer, TWO_UNITS, withSkin } from '../../../ui';
import { type PageTurn, showPages } from '../../framework/carousel';
import { disableIfOver } from '../../framework/sales';
import { UNLOCKED } from '../UnlockedPacks';
import { type LimitedPack, specialLimit } from './activity';

const VIEW = 46000;
const PACK_EXPIRED = event('SpecialLimit_voer');
const PAGE_TURNED = event<PageTurn | undefined>('SPECIAL_LIMIT_PAGE');
const [DOT_SIZE, DOT_GAP] = [21, 3];

/** Packs sorted by their remaining time, the longest first. A sold out pack stays until the screen closes. */
export class SpecialLimitView extends withSkin(DialogView, 'SpecialLimitSkin') {
  protected override readonly dialog = { shade: 'blackbg', closeIgnoresQuickTaps: true };

  override open(): void {
    super.open();
    this.scope.on(PACK_EXPIRED, () => this.#fill({ reports: true }));
    follow(this.scope, specialLimit);
    this.#fill();
  }

  /** Shows the packs. `reports`: tells the server which one is now the first. */
  #fill({ reports = false } = {}): void {
    const packs = specialLimit.live().sort(by(({ taskId }) => -specialLimit.ends(taskId)!.left()));
    if (!packs.length) {
      this.closeSelf();
      return;
    }
    if (reports) void specialLimit.proxy.SpecialLimitTC(UNLOCKED, packs[0]!.taskId);
    this.pointList.visible = packs.length > 1;
    this.pointList.width = DOT_SIZE * packs.length + DOT_GAP * (packs.length - 1);
    const { listBox: list, pointList: dots } = this;
    showPages(this.scope, packs, { list, dots, row: SpecialLimitRenderer, turned: PAGE_TURNED });
  }
}

export class SpecialLimitRenderer extends withSkin(Row<LimitedPack>, 'SpeciaLImitItemSkin') {
  override get recordId(): number {
    return this.data.taskId;
  }

  protected override draw({ taskId: id }: LimitedPack): void {
    // A new day may replace the pack with this id.
    const pack = () => specialLimit.data.vo[id] ?? this.data;
    const shown = pack();
    const { name, desc, reward, orgPrice, pid } = shown;
    if (specialLimit.see(id)) void specialLimit.proxy.SpecialLimitLook(id);
    const [description = '', contents = ''] = desc.split(';');
    this.title.text = name;
    this.dec.textFlow = StringUtils.formatTextFlow(description);
    this.giftdec.textFlow = StringUtils.formatTextFlow(contents);
    showOffer(this.scope, this.list, reward);
    this.money.textFlow = App.tr2(12310, orgPrice);
    this.scope.tap(this.closeBtn, () => App.ViewMgr.close(VIEW));
    const time = this.scope.child();
    const ends = specialLimit.ends(id);
    const done = () => App.EventMgr.event(PACK_EXPIRED);
    if (ends) time.countdown(this.time, ends, { text: 3790, form: TWO_UNITS, done });
    const sale = this.scope.child();
    const sell = () => {
      sale.clear();
      if (disableIfOver(specialLimit, this.buyBtn)) {
        time.clear();
        this.time.text = App.tr(OVER_TEXT);
      } else if (specialLimit.isLive(id)) sellProduct(sale, this.buyBtn, pid, 3001);
      else closeSale(this.buyBtn, 3001, priceOf(pid) ?? '');
    };
    this.scope.on(specialLimit.changed, () => (pack() === shown ? sell() : this.dataChanged()));
    sell();
  }
}
