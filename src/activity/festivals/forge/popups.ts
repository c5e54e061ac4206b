import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import {
  attributeText,
  by,
  type Claimable,
  claimable,
  DialogView,
  ItemConfig,
  listIn,
  RewardState,
  Row,
  withSkin,
} from '../../../ui';
import { attributesOf } from './Act10123View';
import { act10123, milestonesOf, type Piece, pieces, recipeOf } from './activity';

interface SelectablePiece extends Piece {
  choose: () => void;
}

/** Dialog to select the piece to forge. */
export class Act10123SelectView extends withSkin(DialogView, 'Act10123SelectSkin') {
  protected override readonly dialog = { title: 21812 };

  override open(choose?: (piece: Piece) => void): void {
    super.open();
    const rows = pieces().map(piece => ({
      ...piece,
      choose: () => {
        ui.toast(App.tr(21824));
        this.closeSelf();
        choose?.(piece);
      },
    }));
    this.lbNull.text = App.tr(21811);
    this.grpNull.visible = !rows.length;
    listIn<SelectablePiece>(this.scope, this.list, { row: Act10123SelectItemRenderer }).refreshList(rows);
  }
}

export class Act10123SelectItemRenderer extends withSkin(Row<SelectablePiece>, 'Act10123SelectItemSkin') {
  protected override draw(piece: SelectablePiece): void {
    const { eId, tid, count, choose } = piece;
    const { initialid, transformationid } = recipeOf(piece) ?? {};
    const format = { template: '{0}：{1}', percentTemplate: '{0}：{1}%' };
    this.lbStr.text = App.tr(21805);
    this.lbStr1.text = App.tr(21806);
    this.btnClick.label = App.tr(21809);
    this.itemEquip.show({ k: eId, v: count }, { isBottom: false, scale: 0.9 });
    this.lbWear.text = tid ? App.tr(21807, ItemConfig.getItemName(tid)) : App.tr(21808);
    this.lbAttrL.text = attributeText(attributesOf(initialid), '\n', format);
    this.lbAttrN.text = attributeText(attributesOf(transformationid), '\n', format);
    this.scope.tap(this.btnClick, choose);
  }
}

const [REACHED, TOO_FEW] = ['#3F8000', '#AD1800'];

const row = claimable('Act10123RewardItemSkin', {
  words: 'lbTitle',
  items: 'itemGrp',
  button: 'btnClick',
  texts: [21822, 21823],
  stamp: 'imgGet',
  textValues: ({ state, done, wanted }) => [
    state === RewardState.CANT_GET ? TOO_FEW : REACHED,
    Math.min(done, wanted),
    wanted,
  ],
  icons: { scale: 0.8 },
});

/** Rewards for the number of forgings. */
export class Act10123RewardView extends withSkin(DialogView, 'Act10123RewardSkin') {
  protected override readonly dialog = { title: 21825 };

  override open(): void {
    super.open();
    const list = listIn<Claimable>(this.scope, this.grpList, { row });
    const draw = () => {
      const rows = milestonesOf(act10123.data).map(({ count, items, state }) => ({
        id: count,
        state,
        words: App.tr(21821),
        done: act10123.data.ft,
        wanted: count,
        reward: items,
        claim: () => act10123.claim(String(count)),
        goToTask: () => this.closeSelf(),
      }));
      list.refreshList(act10123.markEnded(rows.sort(by(({ state }) => state))));
    };
    follow(this.scope, act10123, { draw });
  }
}
