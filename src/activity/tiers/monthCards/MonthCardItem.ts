import { App } from '../../../core/App';
import { DAY_MS } from '../../../engine';
import { JumpUtils, RECHARGE_JUMP, Row, withSkin } from '../../../ui';
import { type Card, isActive, monthCard } from './activity';

/** Id of the card with the first set of pictures. All others share the second set. */
const FIRST = 101;

export class MonthCardItem extends withSkin(Row<Card>, 'MonthCardItemSkin') {
  protected override draw({ taskId, name, recharge, day, value, reward }: Card): void {
    const look = taskId === FIRST ? 1 : 2;
    this.bg.source = `com_yeka${look}_png`;
    this.box.source = `com_yekab${look}_png`;
    this.nameLabel.text = name;
    this.staticLabel.text = App.tr(3100);
    this.activeLb.text = App.tr(3109);
    this.cumulativeLabel.text = App.tr(3104, recharge);
    this.moneyLabel.text = App.tr(3104, value);
    this.describLabel.textFlow = App.tr2(3105, day);
    this.describLabel1.textFlow = App.tr2(3106, reward[0]?.v ?? 0);
    this.#drawState();
  }

  #drawState(): void {
    const { taskId, recharge } = this.data;
    const card = monthCard.data.mcd[taskId];
    const active = isActive(card);
    const taken = active && Boolean(card!.rew);
    this.activeLb.visible = active;
    this.tipGrp.visible = !active;
    this.btn.setAction(App.tr(taken ? 3110 : active ? 3107 : 3108), !taken, active && !taken);
    this.scope.tap(this.btn, () => (active ? monthCard.claim(taskId) : JumpUtils.jumpToView(RECHARGE_JUMP)));
    if (!active) {
      this.cdLabel.text = App.tr(3102, card?.money ?? 0, recharge);
      return;
    }
    const tick = () => {
      if (isActive(card)) this.cdLabel.text = App.tr(3101, Math.ceil(card!.time.left() / DAY_MS) + App.tr(1128));
      else {
        this.dataChanged();
        // The card has expired, so its red dot must be updated.
        monthCard.model.notify();
      }
    };
    this.scope.every(1000, tick, this);
    tick();
  }
}
