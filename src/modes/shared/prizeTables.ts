import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Group, Image, Label, RendererClass } from '../../engine';
import type { Skins } from '../../skins.gen';
import { listIn, type PartOf, type PrizeLine } from '../../ui';

/** Texts over a table of prizes and over its columns, and its rows. */
interface PrizeTable {
  note?: number;
  left: number;
  right: number;
  prizes: () => PrizeLine[];
}

/** So many leave most of a window empty: a skin may have a picture for it. */
const FEW = 1;

/** Makes the tabs of a window that says what can be won: they wear one skin, whose parts `columns` stand over both columns. */
export const prizeTables =
  <N extends keyof Skins>(skin: N, row: RendererClass, columns: readonly [left: PartOf<N>, right: PartOf<N>]) =>
  ({ note, left, right, prizes }: PrizeTable): (new () => BaseUiView) =>
    class extends BaseUiView {
      constructor() {
        super();
        this.skinName = skin;
      }

      override open(): void {
        super.open();
        const parts = this as unknown as Record<string, Label> & { lbStr: Label; listGrp: Group; imgFew?: Image };
        parts.lbStr.textFlow = note ? App.tr2(note) : [];
        parts[columns[0]]!.text = App.tr(left);
        parts[columns[1]]!.text = App.tr(right);
        const lines = prizes();
        if (parts.imgFew) parts.imgFew.visible = lines.length <= FEW;
        listIn<PrizeLine>(this.scope, parts.listGrp, { row }).refreshList(lines);
      }
    };
