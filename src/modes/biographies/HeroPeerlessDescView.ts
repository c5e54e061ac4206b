import { closeOnceSpent } from '../../common/items/spent';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameData } from '../../core/GameData';
import { Amount, ColorUtils, DialogView, DropConfig, ItemConfig, showItems, UIUtils, withSkin } from '../../ui';
import { showStars } from '../shared/marks';
import { StageState } from '../shared/stages';
import {
  buyStamina,
  dailyResets,
  fight,
  heroPeerless,
  type StageRow,
  stamina,
  staminaPrice,
  staminaPurchasesLeft,
  starsOf,
  stateOf,
  sweep,
  triesOf,
} from './mode';

/** Details of a stage: its rewards, and the buttons to fight, sweep or reset it. */
export class HeroPeerlessDescView extends withSkin(DialogView, 'HeroPeerlessDescSkin') {
  override open(id: number): void {
    super.open();
    const row = GameData.config['heropeerless_heropic']?.[id];
    if (!row) return;
    this.frame!.title = row.stagename;
    this.lbStr2.text = App.tr(21005);
    this.lbStr.text = App.tr(21008);
    this.lbStr1.text = App.tr(21009);
    // `btnSd` sweeps the stage once, and `btnYj` as often as possible.
    this.btnSd.label = App.tr(21014);
    this.btnYj.label = App.tr(21012);
    // Guaranteed rewards, and random ones.
    showItems(this.scope, this.listJc, row.giftshow, { scale: 0.9 });
    showItems(this.scope, this.listGl, DropConfig.getReward(row.randomgiftshow), { scale: 0.9 });
    const tries = triesOf(row);
    this.scope.tap(this.btnFight, () => tries.use(() => fight(row)));
    this.scope.tap(this.btnSd, () => tries.use(() => sweep(row, 1)));
    this.scope.tap(this.btnYj, () => tries.use(() => sweep(row, tries.left)));
    heroPeerless.follow(this.scope, () => this.#draw(row), [CommEvent.DAOJU_GX]);
  }

  #draw(row: StageRow): void {
    const { name, held } = stamina();
    const { left, forSale } = triesOf(row);
    this.lbUse.text = App.tr(21006, row.battlecost, name);
    this.lbHave.textFlow = App.tr2(21007, name, ColorUtils.enough(held > 0), held);
    showStars(this.gStar, starsOf(row.id));
    const sweeps = left > 0 && stateOf(row) === StageState.CLEARED;
    this.btnSd.visible = this.btnYj.visible = sweeps;
    this.btnFight.visible = !sweeps;
    // Without tries, this button resets the stage.
    this.btnFight.label = App.tr(left ? 21013 : 21029);
    UIUtils.setGrayFilter(this.btnFight, !left && !forSale);
    this.lbTime.textFlow = left
      ? App.tr2(21010, ColorUtils.enough(true), left)
      : App.tr2(21011, ColorUtils.enough(forSale > 0), forSale, dailyResets());
  }
}

/** Sells stamina for gold. Prices rise with each purchase. */
export class HeroPeerlessBuyView extends withSkin(DialogView, 'HeroPeerlessBuySkin') {
  override open(): void {
    super.open();
    this.lbStr.text = App.tr(21022);
    this.lbStr1.text = App.tr(21025);
    this.lbStr2.text = App.tr(21031);
    this.btnBack.label = App.tr(21027);
    this.btnOk.label = App.tr(21028);
    this.btnMax.label = App.tr(21024);
    this.btnMin.label = App.tr(21023);
    this.frame!.title = App.tr(21019, stamina().name);
    this.imgGold.source = ItemConfig.getItemIcon(ItemConfig.resourceIds.gold);
    const amount = new Amount(this.scope, {
      label: this.lbNum,
      most: staminaPurchasesLeft(),
      steps: [
        [this.btnRe, -1],
        [this.btnAdd, 1],
      ],
      changed: value => {
        this.lbCost.text = String(staminaPrice(value));
      },
    });
    this.scope.tap(this.btnMin, () => {
      amount.value = 1;
    });
    this.scope.tap(this.btnMax, () => {
      amount.value = amount.most;
    });
    this.scope.tap(this.btnOk, () => buyStamina(amount.value));
    const draw = () => {
      const { name, held } = stamina();
      const left = staminaPurchasesLeft();
      this.lbHave.text = App.tr(21020, name, held);
      this.lbCanBuy.textFlow = App.tr2(21021, name, ColorUtils.enough(left > 0), left);
      amount.reset(left, amount.value);
    };
    heroPeerless.follow(this.scope, draw, [CommEvent.DAOJU_GX]);
    closeOnceSpent(this, ItemConfig.resourceIds.gold);
  }
}
