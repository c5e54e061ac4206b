import { GameData } from '../../../src/core/GameData';
import { type Display, HorizontalLayout, type Layout, TileLayout, VerticalLayout } from '../../../src/engine';
import { ButtonTab, CommonListBase, HeroTabItemRenderer, ItemIconView } from '../../../src/ui';
import { gallery, page, shelf } from './gallery';

type Options = Omit<ConstructorParameters<typeof CommonListBase>[0], 'layout'>;

function list(layout: Layout, rows: unknown[], options: Options): CommonListBase {
  const made = new CommonListBase({ layout, canScroller: true, ...options });
  made.initialize();
  made.open();
  made.refreshList(rows);
  return made;
}

/** The first things of each table that has any. */
const things = (): object[] =>
  Object.values(GameData.config)
    .flatMap(rows => Object.values(rows).slice(0, 4))
    .filter(row => row['icon'] && row['quality'])
    .map((itemData, count) => ({ itemData, count }));

const tab = (index: number) => ({
  index,
  name: ['背包', '装备', '武将', '法宝', '宝物', '碎片'][index % 6]!,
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
    格子: list(new TileLayout(), [...things(), ...things(), ...things()], {
      render: ItemIconView,
      width: 660,
      height: 460,
      tileDist: 1,
    }),
  }),
);

gallery.add('items', () =>
  page({
    物品: shelf(Object.fromEntries(things().map((data, index) => [String(index + 1), cell(data)])), 108, 140),
  }),
);
