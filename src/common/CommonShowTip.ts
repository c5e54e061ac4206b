import { App } from '../core/App';
import { classes, ItemRenderer, Rows } from '../engine';
import { DialogView, type IconData, ItemIconView, StringUtils, withSkin } from '../ui';

/** A text with an optional heading. */
interface TextSection {
  title?: string;
  /** Markup. */
  text: string;
}

const TITLE_HEIGHT = 42;

export class CommonShowTipItem extends withSkin(ItemRenderer<TextSection>, 'CommonShowTipItemSkin') {
  protected override dataChanged(): void {
    const { title = '', text } = this.data;
    this.titleGp.visible = Boolean(title);
    this.titleGp.height = title ? TITLE_HEIGHT : 0;
    this.titleLb.text = title;
    this.textLb.textFlow = StringUtils.formatTextFlow(text);
  }
}

/** An explanation in several sections, with the items it mentions. */
export class CommonShowTip extends withSkin(DialogView, 'CommonShowTipSkin') {
  protected override readonly dialog = { title: 8600 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.goodsTittle.text = App.tr(8602);
    this.textList.renderer = CommonShowTipItem;
    this.goodsList.renderer = ItemIconView;
  }

  override open(sections: TextSection[] = [], goods: IconData[] = [], title?: string): void {
    super.open();
    if (title) this.bg.title = title;
    this.textList.rows = new Rows(sections);
    this.goodsList.rows = new Rows(goods);
    this.goodsGp.excluded = !goods.length;
  }

  override close(): void {
    this.rectRoller.stopAnimation();
    super.close();
  }
}

classes.add({ CommonShowTipItem });
