import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Group, Image, Label, RendererClass } from '../../engine';
import type { Skins } from '../../skins.gen';
import { listIn, type PartOf, type PrizeLine } from '../../ui';

/** Table of prizes: ids of the texts above it and above its columns, and its rows. */
interface PrizeTable {
  note?: number;
  left: number;
  right: number;
  prizes: () => PrizeLine[];
}

/** Up to this many rows leave most of the window empty, so the skin's `imgFew` is shown. */
const FEW = 1;

/** Returns a function that creates the tabs of a prize window. All use one skin; `columns` names its column headers. */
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
