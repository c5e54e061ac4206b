import { follow } from '../../../common/activity/follow';
import { ask } from '../../../common/ask';
import { App } from '../../../core/App';
import type { KV } from '../../../core/kv';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ItemRenderer, Rows } from '../../../engine';
import { icons, listIn, RECHARGE_JUMP, StringUtils, withSkin } from '../../../ui';
import { reds, signDaily, today } from './activity';

const DAYS_PER_ROW = 5;
/** Ids of the texts for today: sign, claim once more after recharging, and signed. */
const SIGN = 3502;
const SIGN_AGAIN = 3503;
const SIGNED = 3505;
/** Duration of the scrolling to today, in ms. */
const SCROLL_MS = 500;

interface Day {
  day: number;
  reward: KV[];
}

/** Returns the days of the calendar in rows of five. */
function calendarRows(): Day[][] {
  const days = Object.entries(signDaily.data.dr).map(([day, reward]) => ({ day: Number(day), reward }));
  return Array.from({ length: Math.ceil(days.length / DAYS_PER_ROW) }, (_, row) =>
    days.filter(({ day }) => Math.floor((day - 1) / DAYS_PER_ROW) === row),
  );
}

export class SignDailyMainView extends withSkin(BaseUiView, 'SignDailyMainSkin') {
  override open(): void {
    super.open();
    this.daily_tip.text = App.tr(3504);
    const list = listIn<Day[]>(this.scope, this.itemGrp, { row: SignDailyItemGrpItemRenderer, gap: 9 });
    this.scope.tap(this.dailySignBtn, this.#sign, this);
    follow(this.scope, signDaily, {
      banner: this.banner,
      help: [this.helpBtn],
      draw: () => {
        list.refreshList(calendarRows());
        // `s` is 1 after the first claim of today.
        this.dailySignBtn.setAction(App.tr(signDaily.data.s === 1 ? SIGN_AGAIN : SIGN), !today().done, reds.daily());
      },
    });
    // Starts one row above today's, so that the previous days are visible.
    const row = Math.floor((signDaily.data.d - 1) / DAYS_PER_ROW) - 1;
    if (row > 0) list.scrollToItem2(row, SCROLL_MS);
  }

  #sign(): void {
    if (!today().more) void signDaily.proxy.dailySignGetRewardReq();
    else if (signDaily.checkRunning()) ask(App.tr(3509), () => signDaily.goTo(RECHARGE_JUMP));
  }
}

export class SignDailyItemGrpItemRenderer extends withSkin(ItemRenderer<Day[]>, 'SignDailyItemGrpSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.renderer = SignDailyItemRenderer;
  }

  protected override dataChanged(): void {
    this.list.rows = new Rows(this.data);
  }
}

export class SignDailyItemRenderer extends withSkin(ItemRenderer<Day>, 'SignDailyItemSkin') {
  protected override dataChanged(): void {
    const { day, reward } = this.data;
    const { d } = signDaily.data;
    const { more, done } = today();
    const isPast = day < d || (day === d && (more || done));
    this.dayLb.text = App.tr(3506, StringUtils.NumberToChinese(day));
    this.againLb.visible = isPast;
    this.againLb.text = App.tr(day === d && more ? SIGN_AGAIN : SIGNED);
    this.chosen.visible = day === d;
    const look = { scale: 97 / 108, isBottom: false, isGray: isPast, showEffect: Number(day === d && !isPast) };
    const [icon] = icons(reward.slice(0, 1), look);
    this.itemIV.visible = Boolean(icon);
    if (icon) this.itemIV.data = icon;
  }
}
