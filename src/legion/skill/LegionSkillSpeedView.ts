import { payFor } from '../../common';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { type KV, pairs } from '../../core/kv';
import { ui } from '../../core/ui';
import { DialogView, ItemConfig, listIn, Row, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import { LegionSkillProxy } from './LegionSkillProxy';
import { showTime, skills } from './research';

/** Layout of a price on the button: the currency icon, and the offset of the number. */
const PRICE_ICON = { width: 36, height: 36, horizontalCenter: -38 };
const PRICE_LABEL_X = '16';

/** A speed-up card: its seconds, and its price. */
interface SpeedCard {
  id: number;
  seconds: number;
  price: KV;
}

const speedCards = (): SpeedCard[] =>
  UnioConfig.setting('speedCard')
    .split('|')
    .filter(Boolean)
    .map(entry => {
      const [card, price] = pairs(entry);
      return { id: card!.k, seconds: card!.v, price: price! };
    });

/** A type of card. The player uses the cards he owns, or buys some if he has none. */
export class LegionSkillSpeedItemRenderer extends withSkin(Row<SpeedCard>, 'LegionSkillSpeedItemSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    Object.assign(this.btnSpeed.iconDisplay!, PRICE_ICON);
  }

  protected draw({ id, seconds }: SpeedCard): void {
    this.icon.data = { itemData: ItemConfig.getItemData(id)!, scale: 98 / 108, isBottom: false };
    this.labName.textFlow = App.tr2(22222, ItemConfig.getItemName(id), this.#owned);
    this.labTime.text = App.tr(22234, Math.round(seconds / 60));
    this.#choose(skills().speedCost[id] || 1);
    this.scope.tap(this.btnAdd, () => this.#choose(this.#count + 1));
    this.scope.tap(this.btnReduce, () => this.#choose(this.#count - 1));
    this.scope.tap(this.btnSpeed, () => (this.#owned ? this.#use() : this.#buy()));
  }

  get #owned(): number {
    return ItemConfig.getItemCount(this.data.id);
  }

  get #count(): number {
    return skills().speedCost[this.data.id] ?? 1;
  }

  get #totalPrice(): KV {
    const { k, v } = this.data.price;
    return { k, v: v * this.#count };
  }

  /** Sets the number of cards to use, up to the owned ones. If the player has none, it is the number to buy. */
  #choose(count: number): void {
    const chosen = Math.max(0, Math.min(count, this.#owned || count));
    skills().speedCost[this.data.id] = chosen;
    this.labNum.text = String(chosen);
    const { k, v } = this.#totalPrice;
    this.btnSpeed.labelX = this.#owned ? '0' : PRICE_LABEL_X;
    this.btnSpeed.icon = this.#owned ? '' : ItemConfig.getItemIcon(k);
    this.btnSpeed.label = this.#owned ? App.tr(22235) : String(v);
  }

  #use(): void {
    const { id, seconds } = this.data;
    const count = this.#count;
    if (!count) {
      ui.toast(App.tr(22241));
      return;
    }
    const isTooMuch = count * seconds * 1000 > skills().getStudyCd();
    payFor(() => ({ k: id, v: count }), {
      ask: isTooMuch ? () => [22242] : undefined,
      priced: true,
      // The research may end before the player confirms.
      refused: () => !skills().getStudyCd() && App.tr(22231),
      pay: () => {
        this.#choose(1);
        void LegionSkillProxy.inst().scienceQuickenReq(id, count);
      },
    });
  }

  #buy(): void {
    const { id, price } = this.data;
    const count = this.#count;
    if (!count) {
      ui.toast(App.tr(22241));
      return;
    }
    payFor(() => ({ ...price, v: price.v * count }), {
      ask: skills().isShowTip ? undefined : ({ v }) => [22246, v, count, ItemConfig.getItemName(id)],
      box: ticked => {
        skills().isShowTip = ticked;
      },
      pay: () => LegionSkillProxy.inst().scienceBuyReq(id, count),
    });
  }
}

/** Lists the cards that speed up the current research. */
export class LegionSkillSpeedView extends withSkin(DialogView, 'LegionSkillSpeedSkin') {
  protected override readonly dialog = { title: 22221 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnClick.label = App.tr(22207);
  }

  override open(): void {
    super.open();
    const { LEGION_SCIENCE_QUICKEN, LEGION_BUY_ITEM } = UnioEvent;
    this.scope.on([LEGION_SCIENCE_QUICKEN, LEGION_BUY_ITEM, CommEvent.DAOJU_GX], this.#draw, this);
    this.scope.on(UnioEvent.LEGION_SCIENCE_FINISH, this.closeSelf, this);
    this.scope.every(1000, this.#tick, this);
    this.scope.tap(this.btnClick, () => void LegionSkillProxy.inst().scienceFinishReq());
    this.scope.onEnd(() => {
      skills().speedCost = {};
    });
    this.#draw();
  }

  #draw(): void {
    listIn<SpeedCard>(this.scope, this.list, { row: LegionSkillSpeedItemRenderer }).refreshList(speedCards(), true);
    this.#tick();
  }

  #tick(): void {
    const researchId = skills().getStudyId();
    const done = skills().isDone;
    this.btnClick.visible = done;
    this.bar.visible = Boolean(researchId) && !done;
    this.labStudy.text = researchId
      ? App.tr(22243, UnioConfig.legion_legionSkill[researchId]?.['name'])
      : App.tr(22231);
    if (researchId) showTime(this.bar);
  }
}
