import { GameData } from '../../../src/core/GameData';
import { type Display, HorizontalLayout, type Layout, TileLayout, VerticalLayout } from '../../../src/engine';
import {
  ButtonTab,
  CommonLabelImage,
  CommonListBase,
  type CostData,
  HeroTabItemRenderer,
  ItemCostItemRenderer,
  ItemIconView,
  type ItemRow,
  SelectItemIconView,
} from '../../../src/ui';
import { captionedGrid, gallery, page } from './gallery';

type Options = Omit<ConstructorParameters<typeof CommonListBase>[0], 'layout'>;

function list(layout: Layout, rows: unknown[], options: Options): CommonListBase {
  const made = new CommonListBase({ layout, canScroller: true, ...options });
  made.initialize();
  made.open();
  made.refreshList(rows);
  return made;
}

/** Returns the first items of each table that contains items, with a different count for each. */
const sampleItems = (): { itemData: ItemRow; count: number }[] =>
  Object.values(GameData.config)
    .flatMap(rows => Object.values<Partial<ItemRow>>(rows).slice(0, 4))
    .filter(row => row.icon && row.quality)
    .map((itemData, count) => ({ itemData: itemData as ItemRow, count }));

const tab = (index: number) => ({
  index,
  name: ['行囊', '装备', '武将', '国器', '神器', '碎片'][index % 6]!,
  view: index,
  selected: index === 1,
  isShow: true,
  isShowRed: index === 2,
  isLock: index === 3,
});

const cell = (data: object): Display => {
  const made = new ItemIconView();
  made.data = data as ItemIconView['data'];
  return made;
};

gallery.add('lists', () =>
  page({
    竖排: list(
      new VerticalLayout(),
      Array.from({ length: 40 }, (_, index) => tab(index)),
      {
        render: HeroTabItemRenderer,
        width: 300,
        height: 300,
      },
    ),
    横排: list(
      new HorizontalLayout(),
      Array.from({ length: 40 }, (_, index) => tab(index)),
      {
        render: ButtonTab,
        width: 660,
        height: 70,
      },
    ),
    格子: list(new TileLayout(), [...sampleItems(), ...sampleItems(), ...sampleItems()], {
      render: ItemIconView,
      width: 660,
      height: 460,
      tileDist: 1,
    }),
  }),
);

/** Options of an item cell, each shown on one of the items. */
const ITEM_OPTIONS: Record<string, object> = {
  'count 1234567': { count: 1_234_567 },
  isShowSmall: { count: 0.25, isShowSmall: true, isShowCount: true },
  red: { red: true },
  new: { new: true },
  isGet: { isGet: true },
  isLock: { isLock: true },
  isGray: { isGray: true },
  'isBottom false': { isBottom: false },
  'scale 0.6': { scale: 0.6 },
  'showEffect 1': { showEffect: 1 },
  'showEffect 2': { showEffect: 2 },
  bottomText: { bottomText: '长长长长长长长长长的名字' },
  topText: { topText: '<font color=#ffcf4d>必得</font>' },
};

const choice = (data: object): Display => {
  const made = new SelectItemIconView();
  made.data = data as SelectItemIconView['data'];
  return made;
};

/** Returns a selected cell. `requireSelection` makes a cell selectable. */
function selectedItem(): Display {
  const made = choice({ ...sampleItems()[20], requireSelection: true });
  (made as SelectItemIconView).selected = true;
  return made;
}

/** Shows a reused list row, on which nothing of its first item may remain. */
function reused(): Display {
  const made = cell({ ...sampleItems()[0], count: 9, red: true, new: true, isGet: true, isLock: true, isGray: true });
  (made as ItemIconView).data = { ...sampleItems()[25] } as ItemIconView['data'];
  return made;
}

const cost = (data: CostData): Display => {
  const made = new ItemCostItemRenderer();
  made.data = data;
  return made;
};

function labelled(): Display {
  const made = Object.assign(new CommonLabelImage(), { textColor: '0x986232', size: 22 });
  made.data = { id: 2, head: '消耗', text: 5000 };
  return made;
}

gallery.add('items', () => {
  const prop = sampleItems().find(({ itemData }) => itemData.type === 3) ?? sampleItems()[0]!;
  return page({
    物品: captionedGrid(
      Object.fromEntries(sampleItems().map((data, index) => [String(index + 1), cell(data)])),
      108,
      140,
    ),
    状态: captionedGrid(
      Object.fromEntries(Object.entries(ITEM_OPTIONS).map(([name, option]) => [name, cell({ ...prop, ...option })])),
      108,
      140,
    ),
    消耗: captionedGrid(
      {
        'v 1500000': cost({ k: 2, v: 1_500_000, own: 20 }),
        enough: cost({ k: 1, v: 30, own: 100, format: '<font color=#5D8E17>{1}</font>/{0}' }),
        'too few': cost({ k: 1, v: 300, own: 100, format: '<font color=#AD1800>{1}</font>/{0}' }),
        CommonLabelImage: labelled(),
      },
      150,
      40,
    ),
    选择: captionedGrid(
      {
        SelectItemIconView: choice({ ...sampleItems()[20], requireSelection: true }),
        selected: selectedItem(),
        isStarUp: choice({ ...sampleItems()[20], isStarUp: true }),
        allCount: choice({ ...sampleItems()[20], selCount: 3, allCount: 12 }),
        reused: reused(),
      },
      108,
      160,
    ),
  });
});
