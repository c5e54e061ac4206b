import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { TOOLS_SYSTEM } from '../../core/systems';
import type { Group, Image, Label } from '../../engine';
import { HeroEvent } from '../../hero/HeroEvent';
import { ItemConfig } from '../../ui';
import { BagListView, type ListRules } from './BagListView';
import { column, pieceCells, stackCells } from './cells';

/** Types on this tab: equipment, and generals' own weapons ("tools"). */
const EQUIP = 0;
const TOOLS = 1;
const NAME_TEXTS = [3311, 7948];

/** Look of the button for the type that is shown, and of the other button. */
const CHOSEN = { source: 'gq_btn_spfjan_png', textColor: 0xfffaf3, strokeColor: 0x875d33 };
const OTHER = { source: 'gq_btn_gqfjan_png', textColor: 0xf7f7f7, strokeColor: 0x7c6b5b };

const KINDS: Pick<ListRules, 'cells' | 'buttons'>[] = [
  {
    cells: () =>
      Object.values(App.UserData.hero.es_).flatMap(({ i, c }) => {
        const data = ItemConfig.getItemData(i);
        // All pieces of a type share one cell.
        return data && c > 0 ? stackCells({ data, quantity: { g: 1, min: 0, pile: c } }, { id: i }) : [];
      }),
    buttons: [[3331, 20720]],
  },
  {
    cells: () =>
      pieceCells(
        App.UserData.heroTool.htvs,
        App.UserData.hero.wearTools,
        ({ uid }) => uid,
        tool => ({ extra: tool }),
      ),
    // Recycles weapons: the window opens without a general or a place, on the tab 43305.
    buttons: [[10403, 43302, 0, 0, 0, true, 0, 43305]],
  },
];

/** Tab of equipment and generals' own weapons. It shows one of these types at a time. */
export class equipListView extends BagListView {
  #kind = EQUIP;

  protected get rules(): ListRules {
    return {
      state: 'type4',
      order: [column('quality'), column('star'), column('sequence'), column('id')],
      emptyText: 3350,
      jump: () => App.UserData.bag.getjumpid(3),
      on: [HeroEvent.EQUIP_COUNT_UPDATE],
      ...KINDS[this.#kind]!,
    };
  }

  override open(): void {
    this.#kind = EQUIP;
    super.open();
    this.imgToolLock.visible = !GameUtils.systemCanOpen(TOOLS_SYSTEM, false);
    for (const [kind, button] of this.btnGrp.children.entries()) this.scope.tap(button, () => this.#choose(kind));
    this.#markKind();
  }

  #choose(kind: number): void {
    if (kind === TOOLS && !GameUtils.systemCanOpen(TOOLS_SYSTEM)) return;
    this.#kind = kind;
    this.#markKind();
    this.grid.scrollToTop();
    this.fill();
  }

  #markKind(): void {
    for (const [kind, button] of this.btnGrp.children.entries()) {
      const [image, label] = (button as Group).children as [Image, Label];
      const { source, ...colours } = kind === this.#kind ? CHOSEN : OTHER;
      image.source = source;
      Object.assign(label, colours, { text: App.tr(NAME_TEXTS[kind]!) });
    }
  }
}
