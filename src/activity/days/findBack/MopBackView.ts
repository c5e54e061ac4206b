import { follow } from '../../../common/activity/follow';
import { payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { exact } from '../../../core/values';
import { SWEEP_PRIVILEGE } from '../../../core/views/screens';
import { type ItemTap, Rows, UIEvent } from '../../../engine';
import { IdleEvent } from '../../../idle/IdleEvent';
import { DialogView, GO_LOOK, ItemConfig, ItemIconView, icons, Row, withSkin } from '../../../ui';
import { type ButtonListItem, ButtonTab } from '../../../ui/controls/tabs';
import { Deal, dealOf, isDayRed, type Lost, mopBack } from './activity';

/** Width of a tab, without and with the gap after it. */
const [TAB, STEP] = [130, 141];

interface Offer extends Lost {
  day: number;
  kind: number;
}

/** Returns the last day that is over, or the first one. */
function lastDay(): number {
  // Current day, and number of days.
  const { nd, ad } = mopBack.data;
  return Math.max(1, Math.min(nd - 1, ad));
}

export class MopBackView extends withSkin(DialogView, 'MopBackSkin') {
  protected override readonly dialog = { title: 18400 };
  #chosenDay = 1;

  /** The day that is shown. After a restart of the activity, the chosen one may still be in the future. */
  get #day(): number {
    return Math.min(this.#chosenDay, lastDay());
  }

  override open(): void {
    super.open();
    this.#chosenDay = lastDay();
    this.lbNull.text = App.tr(18401);
    this.btnList.renderer = ButtonTab;
    this.list.renderer = MopBackItemRenderer;
    this.scope.listen(this.btnList, UIEvent.ITEM_TAP, ({ data }) =>
      this.#choose((data as ItemTap<ButtonListItem>).item.index),
    );
    follow(this.scope, mopBack, { time: [this.time, 17607, 17661], draw: () => this.#draw() });
    // The player may return here after buying the privilege.
    this.scope.on(IdleEvent.IDLE_REFRESH, this.#draw, this);
    // Scrolls to the selected tab. The tabs have their positions only after three frames.
    this.scope.frames(3, () => {
      const maxScroll = Math.max(0, this.btnList.contentWidth - this.btnList.width);
      this.btnList.scrollH = Math.min(maxScroll, STEP * (this.#day - 1));
    });
  }

  #choose(day: number): void {
    if (day >= mopBack.data.nd) ui.toast(App.tr(18413));
    else if (day !== this.#day) {
      this.#chosenDay = day;
      this.#draw();
    }
  }

  #draw(): void {
    const { data } = mopBack;
    const days = Array.from({ length: Math.min(data.ad, data.nd) }, (_, index) => index + 1);
    this.btnList.rows = new Rows(
      days.map(day => ({
        index: day,
        name: App.tr(18412, day),
        selected: day === this.#day,
        isShow: true,
        width: TAB,
        isShowRed: isDayRed(data, day),
        isLock: day >= data.nd,
      })),
    );
    const lost = Object.entries(data.st[this.#day] ?? {});
    const offers = lost.map(([kind, reward]) => ({ ...reward, day: this.#day, kind: Number(kind) }));
    this.list.rows = new Rows<Offer>(offers);
    this.grpNull.visible = !offers.length;
  }
}

const LOOKS = {
  [Deal.NOTHING_LEFT]: { text: 18408 },
  [Deal.FREE]: { text: 18409, ...GO_LOOK },
  [Deal.PAID]: { text: 18411 },
  [Deal.PRIVILEGE]: { text: 18410 },
};
const YELLOW = { picture: 'com_btn_yellow_png', stroke: '0x937043' };

export class MopBackItemRenderer extends withSkin(Row<Offer>, 'MopBackItemSkin') {
  override get recordId(): string {
    return `${this.data.day} ${this.data.kind}`;
  }

  /** `p` are the missed rewards, and `n` is the number of unused tries. */
  protected override draw({ day, kind, p, n }: Offer): void {
    const { vo } = mopBack.data;
    const deal = dealOf(kind, n);
    const worth = p.reduce((sum, { k, v }) => sum + (vo.price[k] ?? 0) * v, 0);
    const cost = { k: vo.cost.k, v: vo.cost.v * n };
    this.lbStr0.text = App.tr(18406, App.tr(18401 + kind));
    this.lbStr1.textFlow = App.tr2(18407, Math.ceil(exact(worth)));
    this.listR.renderer = ItemIconView;
    this.listR.rows = new Rows(icons(p, { scale: 0.8, textSize: 20, isBottom: false }));
    this.grpUse.visible = deal === Deal.PAID;
    this.imgUse.source = ItemConfig.getItemIcon(cost.k);
    this.lbUse.text = String(cost.v);
    const { text, picture, stroke } = { ...YELLOW, ...LOOKS[deal] };
    Object.assign(this.btnGet, { label: App.tr(text), bgStr: picture, skColor: stroke });
    this.btnGet.setStroke();
    this.btnGet.setBgGray(deal === Deal.NOTHING_LEFT);
    this.btnGet.setRedPoint(deal === Deal.FREE);
    const recover = () => void mopBack.proxy.vaultGetGoldReq(day, kind);
    const actions = {
      [Deal.NOTHING_LEFT]: () => ui.toast(App.tr(18408)),
      [Deal.FREE]: recover,
      // Paying is allowed after the end too, because the last day can be recovered only then.
      [Deal.PAID]: () => payFor(cost, { pay: recover }),
      [Deal.PRIVILEGE]: () => App.ViewMgr.open(SWEEP_PRIVILEGE),
    };
    this.scope.tap(this.btnGet, actions[deal]);
  }
}
