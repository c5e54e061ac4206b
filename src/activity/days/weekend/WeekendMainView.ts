import { isOver } from '../../../common/activity/ActivityVo';
import { follow } from '../../../common/activity/follow';
import { payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import type { Display, Image, Label } from '../../../engine';
import { type Button, DateUtils, ItemConfig, type ItemIconView, icons, withSkin } from '../../../ui';
import { disableIfOver } from '../../framework/sales';
import { DAYS, weekend } from './activity';

const [TODAY, MISSED, GOT, AHEAD] = [14605, 14602, 14603, 14604];
const NONE = { k: 0, v: 0 };

export class WeekendMainView extends withSkin(BaseUiView, 'WeekendMainSkin') {
  /** Returns a part by its number, from 0. */
  #part<T extends Display>(name: string, index: number): T {
    return (this as unknown as Record<string, T>)[name + index]!;
  }

  override open(): void {
    super.open();
    const { banner, slogan, cdLb } = this;
    for (let slot = 0; slot < DAYS; slot++) {
      this.#part<Label>('expendLb', slot).text = App.tr(14601);
      this.scope.tap(this.#part('goBuyBtn', slot), () => this.#sign(slot + 1));
    }
    const left = () => App.tr2(14600, DateUtils.getFormatBySecond15(Math.floor(weekend.data.cd.left() / 1000)));
    follow(this.scope, weekend, { banner, slogan, time: [cdLb, left], draw: () => this.#draw() });
  }

  #draw(): void {
    for (let slot = 0; slot < DAYS; slot++) this.#drawDay(slot + 1, slot);
  }

  #drawDay(day: number, slot: number): void {
    const { day: today, r, reward, remedy } = weekend.data;
    const got = r.includes(day);
    const missed = !got && day < today;
    const cells = icons(reward[day], { scale: 86 / 108, isBottom: false, isGray: got });
    for (const place of [0, 1]) {
      const cell = this.#part<ItemIconView>('reward', 2 * slot + place);
      cell.visible = Boolean(cells[place]);
      if (cells[place]) cell.data = cells[place];
    }
    const { k, v } = remedy[day]?.[0] ?? NONE;
    this.#part('getImg', slot).visible = got;
    this.#part('expendGrp', slot).visible = missed && !isOver(weekend.data);
    this.#part<Image>('expendIconImg', slot).source = k ? ItemConfig.getItemIcon(k) : '';
    this.#part<Label>('expendCountLb', slot).text = String(v);
    const textId = got ? GOT : missed ? MISSED : day > today ? AHEAD : TODAY;
    const button = this.#part<Button>('goBuyBtn', slot);
    const canSign = !got && day <= today;
    const isFree = canSign && !missed;
    button.setAction(App.tr(textId), canSign, isFree);
    if (missed) disableIfOver(weekend, button);
  }

  #sign(day: number): void {
    const { day: today, remedy } = weekend.data;
    // For confirmations during a reconnect, when the current price is missing.
    const priceAtTap = remedy[day]?.[0] ?? NONE;
    const sign = () => void weekend.claim(day);
    if (day >= today) sign();
    else
      payFor(() => weekend.data.remedy[day]?.[0] ?? priceAtTap, {
        refused: weekend.refusal,
        ask: ({ k, v }) => [14606, v, ItemConfig.getItemName(k)],
        pay: sign,
      });
  }
}
