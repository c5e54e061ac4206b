import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { classes, type Group, type Image, type Label } from '../../engine';
import { HeroEvent } from '../../hero/HeroEvent';
import type { BagArtifactListItemRendererSkin } from '../../skins.gen';
import { type IconData, ItemConfig, ItemIconView } from '../../ui';
import { ArtifactEvent } from '../artifact/ArtifactEvent';
import { BookConfig } from '../book/BookConfig';
import { BagEvent } from './BagEvent';
import { BagListView, BEST, column, type ListRules, LOOK, piles } from './BagListView';

const jumpOf = (kind: number) => () => App.UserData.bag.getjumpid(kind);
const open =
  (view: number, ...args: unknown[]) =>
  (): void => {
    App.ViewMgr.open(view, ...args);
  };

/** Pieces of which each is one of its own; those that a general wears are not in the bag. */
function pieces<T extends { tid: number }>(
  all: Record<number, T> | T[] | undefined,
  worn: Record<number, number>,
  idOf: (piece: T) => number,
  look: (piece: T) => Partial<IconData> = () => ({}),
): IconData[] {
  return Object.values(all ?? {})
    .filter(piece => !worn[idOf(piece)])
    .flatMap(piece => {
      const itemData = ItemConfig.getItemData(piece.tid);
      return itemData ? [{ itemData, id: idOf(piece), ...LOOK, ...look(piece) }] : [];
    });
}

export class djListView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type1',
    cells: () =>
      App.UserData.bag
        .getPropsData()
        .filter(({ data }) => data['isshow'] !== 0)
        .flatMap(stack => piles(stack, { new: stack.red, ...(stack.data['equipstar'] && { isShowStar: true }) })),
    order: BEST,
    empty: 3347,
    jump: jumpOf(1),
    on: [BagEvent.BAG_UPDATE],
  };

  /** What was new has been seen. */
  override close(): void {
    App.UserData.bag.closeNew();
    super.close();
  }
}

export class spListView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type1',
    cells: () => App.UserData.bag.getShardData().flatMap(stack => piles(stack, { red: stack.red })),
    order: [cell => Number(cell.red), ...BEST],
    empty: 3348,
    jump: jumpOf(-1),
    on: [BagEvent.BAG_UPDATE],
  };
}

/** An artifact and the general to whom it belongs. */
export class BagArtifactListItemRenderer extends ItemIconView {
  declare icon: ItemIconView;
  declare zhuanshu: Label;

  constructor() {
    super();
    this.skinName = 'BagArtifactListItemRendererSkin';
  }

  protected override dataChanged(): void {
    this.icon.data = this.data;
    this.zhuanshu.text = App.tr(1596, ItemConfig.getItemName(this.data.itemData['hero']));
    this.zhuanshu.scale = this.data.scale ?? 1;
  }
}

export interface BagArtifactListItemRenderer extends BagArtifactListItemRendererSkin {}

export class artifactLIstView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type2',
    cells: () => pieces(App.UserData.artifact.as_, App.UserData.hero.wearArtifacts, ({ id }) => id),
    order: BEST,
    empty: 3349,
    jump: jumpOf(2),
    buttons: [[11628, open(30152, 30154)]],
    on: [BagEvent.BAG_UPDATE, ArtifactEvent.ARTIFACT_DECOMPOSE_FIN],
    renderer: BagArtifactListItemRenderer,
    columns: 5,
  };
}

export class whLIstView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type3',
    cells: () => pieces(App.UserData.hero.ss_, App.UserData.hero.wearSouls, ({ id }) => id),
    order: BEST,
    empty: 3351,
    jump: jumpOf(4),
    buttons: [
      [3332, open(30147)],
      [10522, open(30148, 30150)],
    ],
    on: [BagEvent.BAG_UPDATE, HeroEvent.SOUL_SELL],
  };
}

export class BagBookView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type2',
    cells: () =>
      pieces(
        App.UserData.book.bookInfo.bks,
        App.UserData.hero.wearBooks,
        ({ bid }) => bid,
        ({ lv }) => ({ star: lv, isbag: undefined }),
      ),
    order: [column('booktype'), column('quality'), cell => cell.star ?? 0, cell => -(cell.id ?? 0)],
    empty: 11554,
    jump: () => BookConfig.getInit('jump'),
    buttons: [[11521, open(45602)]],
  };
}

// ---- equipment and treasure tools --------------------------------------------------------------------------------------

const EQUIP = 0;
const TOOLS = 1;
const TOOL_SYSTEM = 35;

/** The kind that is shown, and the one that waits. */
const CHOSEN = { source: 'gq_btn_spfjan_png', textColor: 0xfffaf3, strokeColor: 0x875d33 };
const OTHER = { source: 'gq_btn_gqfjan_png', textColor: 0xf7f7f7, strokeColor: 0x7c6b5b };

const KINDS: Pick<ListRules, 'cells' | 'buttons'>[] = [
  {
    cells: () =>
      Object.values(App.UserData.hero.es_).flatMap(({ i, c }) => {
        const data = ItemConfig.getItemData(i);
        return data && c > 0 ? piles({ data, quantity: { g: 1, min: 0, pile: c }, red: false }, { id: i }) : [];
      }),
    buttons: [[3331, open(20720)]],
  },
  {
    cells: () =>
      pieces<{ uid: number; tid: number; slv: number; plv: number }>(
        App.UserData.look('heroTool')?.htvs,
        App.UserData.hero.wearTools,
        ({ uid }) => uid,
        tool => ({ extra: tool }),
      ),
    buttons: [[10403, open(43302, 0, 0, 0, true, 0, 43305)]],
  },
];

export class equipListView extends BagListView {
  #kind = EQUIP;

  protected get rules(): ListRules {
    return {
      state: 'type4',
      order: [column('quality'), column('star'), column('sequence'), column('id')],
      empty: 3350,
      jump: jumpOf(3),
      on: [BagEvent.BAG_UPDATE, BagEvent.BAG_EQUIPSELL, HeroEvent.EQUIP_COUNT_UPDATE, 'HERO_TOOL_RESOLVE'],
      ...KINDS[this.#kind]!,
    };
  }

  override open(): void {
    this.#kind = EQUIP;
    super.open();
    this.imgToolLock.visible = !GameUtils.systemCanOpen(TOOL_SYSTEM, false);
    for (const [kind, button] of this.btnGrp.children.entries()) this.scope.tap(button, () => this.#choose(kind));
    this.#mark();
  }

  #choose(kind: number): void {
    if (kind === TOOLS && !GameUtils.systemCanOpen(TOOL_SYSTEM)) return;
    this.#kind = kind;
    this.#mark();
    this.grid!.scrollToTop();
    this.fill();
  }

  #mark(): void {
    for (const [kind, button] of this.btnGrp.children.entries()) {
      const [image, label] = (button as Group).children as [Image, Label];
      const { source, ...words } = kind === this.#kind ? CHOSEN : OTHER;
      image.source = source;
      Object.assign(label, words, { text: App.tr(kind === TOOLS ? 7948 : 3311) });
    }
    this.eventBtn.label = App.tr(KINDS[this.#kind]!.buttons![0]![0]);
  }
}

classes.add({ BagArtifactListItemRenderer });
