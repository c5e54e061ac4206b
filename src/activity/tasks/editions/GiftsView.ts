import { ActivityUtil } from '../../../common/activity/ActivityUtil';
import { follow } from '../../../common/activity/follow';
import { payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { type KV, pairs } from '../../../core/kv';
import { ui } from '../../../core/ui';
import {
  applyButtonLook,
  type CommonListBase,
  DialogView,
  GO_LOOK,
  ItemConfig,
  JumpUtils,
  labelJumpButton,
  listIn,
  RewardState,
  Row,
  showItems,
  withSkin,
} from '../../../ui';
import { claimState } from '../../framework/tasks';
import { anyNew, type Edition, type Gift, giftsOf } from './activity';

interface GiftRow extends Gift {
  /** Returns the current price. */
  cost: () => KV | undefined;
  /** Returns why the gift is not for sale, if so. */
  refused: () => string | false;
  buy: () => unknown;
  /** Toast of a tap after the activity has ended. */
  past?: string;
  /** Background picture of the row. */
  ground?: string;
}

export class GiftsView extends withSkin(DialogView, 'VorovedovoGiftSkin') {
  protected override readonly dialog = { shade: 'bg' };
  itemList!: CommonListBase<GiftRow>;

  constructor(readonly edition: Edition) {
    super();
  }

  override open(): void {
    super.open();
    const { gifts } = this.edition;
    this.bgImg.source = gifts.params[0] ?? '';
    this.itemList = listIn(this.scope, this.taskList, { row: RazovavedGiftRenderer, gap: 10 });
    const draw = () => {
      const rows = giftsOf(gifts.data).map(gift => ({
        ...gift,
        cost: () => pairs(gifts.data.vo[gift.id]?.price)[0],
        refused: gifts.refusal,
        buy: () => gifts.proxy.bugGift(gift.id),
        ground: gifts.params[1],
      }));
      this.itemList.refreshList(gifts.markEnded(rows));
    };
    follow(this.scope, gifts, { slogan: this.slogan, time: [this.time, 3790], draw });
    // Closing the screen marks new gifts as seen, unless it closes because the server has removed the activity.
    const isOpen = () => ActivityUtil.activityCanOpen(gifts.rules.id, false);
    this.scope.onEnd(() => anyNew(gifts.data) && isOpen() && void gifts.proxy.changeRed());
  }
}

const LOOKS = { [RewardState.CAN_GET]: { text: 1188 }, [RewardState.CANT_GET]: { text: 10004, ...GO_LOOK } };

export class RazovavedGiftRenderer extends withSkin(Row<GiftRow>, 'VorovedovoGiftItemSkin') {
  protected override draw(gift: GiftRow): void {
    const { title, desc, reward, limit, linked, unlocked, left, isNew, name, refused, buy, ground, past } = gift;
    const cost = gift.cost();
    const onSale = unlocked && left > 0 && !past;
    if (ground) this.itmeBgImg.source = ground;
    this.tile.source = title;
    this.title.textFlow = App.tr3(desc);
    showItems(this.scope, this.reList, reward, { scale: 0.8 });
    applyButtonLook(this.eventBtn, claimState(unlocked, !left), LOOKS);
    labelJumpButton(this.eventBtn, Boolean(past));
    this.soldOut.visible = !left;
    this.eventBtn.setRedPoint(isNew && !past);
    this.txt1.visible = this.costlab.visible = onSale;
    this.txt2.visible = !unlocked && !past;
    this.txt1.textFlow = App.tr2(10002, limit);
    this.txt2.textFlow = App.tr2(10003);
    this.costImg.source = cost ? ItemConfig.getItemIcon(cost.k) : '';
    this.costNum.text = String(cost?.v ?? '');
    this.scope.tap(this.eventBtn, () => {
      if (past) ui.toast(past);
      else if (!unlocked) void JumpUtils.jumpToView(linked);
      else if (cost) payFor(() => gift.cost() ?? cost, { refused, ask: ({ v }) => [3791, v, name], pay: buy });
    });
  }
}
