import { App } from '../../core/App';
import { type Band, bands, DialogView, icons, listIn, onlyPlace, Row, showMedal, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';

/** A range of places, with its rewards. */
export class UnioDragonRewardItemRenderer extends withSkin(Row<Band>, 'UnioDragonRewardItemSkin') {
  protected draw({ start, end, obs }: Band): void {
    this.rankLb.text = start === end ? App.tr(4122, start) : `${start}-${end}`;
    showMedal(onlyPlace({ start, end }), this.rankLb, this.imgMedal);
    const items = icons(obs, { scale: 0.8, isBottom: false });
    for (const [index, slot] of [this.reward0, this.reward1, this.reward2].entries()) {
      slot.visible = index < items.length;
      if (items[index]) slot.data = items[index];
    }
  }
}

/** Shows the rewards for the members with the most damage to a chapter's boss. */
export class UnioDragonRewardPreviewView extends withSkin(DialogView, 'UnioDragonRewardPreviewSkin') {
  protected override readonly dialog = { title: 4119 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.Lb1.text = App.tr(4117);
    this.Lb2.text = App.tr(4118);
  }

  override open(chapter: number): void {
    super.open();
    const list = listIn<Band>(this.scope, this.rewards, { row: UnioDragonRewardItemRenderer, gap: 10 });
    list.refreshList(bands(UnioConfig.legion_dragon[chapter]?.['rankreward']));
  }
}
