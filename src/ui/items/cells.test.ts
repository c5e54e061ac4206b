import { afterEach, beforeAll, expect, test } from 'vitest';
import { tables } from '../../../testing/play';
import { registerSkins } from '../../../testing/skins';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { contributions } from '../../core/contributions';
import { GameData } from '../../core/GameData';
import { Scope } from '../../core/scope';
import { Stage, TouchEvent } from '../../engine';
import { CommItemRenderer, type IconData, ItemConfig, ItemIconView, icons, SelectItemIconView } from '..';
import { ChatNewEvent } from '../text/ChatNewEvent';
import { GuoQiEvent } from './GuoQiEvent';

const stage = new Stage();
const scope = new Scope();

beforeAll(() => {
  GameData.config = tables();
  App.SoundManager.playClickEffect = () => {};
  registerSkins();
  [gold] = icons('2:5') as [IconData];
});

afterEach(() => scope.clear());

let gold: IconData;

function cell(data: Partial<IconData>): ItemIconView {
  const made = stage.addChild(new ItemIconView());
  made.data = data as IconData;
  return made;
}

const tap = (made: ItemIconView): void => made.comp!.bubble(new TouchEvent(TouchEvent.TAP));

test('a reused cell shows nothing of its last record', () => {
  const marks = ({ comp, scale }: ItemIconView) => {
    const { gCount, countlb, imgRed, imgBlack, imgLock, imgLq, labTop, matrix, labName } = comp!;
    const parts = [gCount, imgRed, imgBlack, imgLock, imgLq, comp!.new, labTop].map(part => part?.visible);
    return [parts, countlb?.text, matrix, labName.text, labName.size, scale, comp!.height, comp!.visible];
  };
  const used = cell({
    ...gold,
    count: 99_999_999,
    red: true,
    isGet: true,
    isLock: true,
    new: true,
    isGray: true,
    topText: '<u>!</u>',
    scale: 0.5,
    bottomText: '一个长得放不下的名字',
    isBottom: true,
    textSize: 30,
  });
  used.data = { itemData: undefined! };
  expect(used.comp!.visible).toBe(false);
  used.data = { ...gold };
  expect(marks(used)).toEqual(marks(cell({ ...gold })));
});

test('the text below a cell can be markup', () => {
  const { labName } = cell({ ...gold, bottomText: '<font color=#ad1800>5</font>/3' }).comp!;
  expect([labName.text, labName.textFlow[0]!.color, labName.size]).toEqual(['5/3', 0xad1800, 20]);
});

/** Returns an item by its type, as in `CELLS`. */
const row = (type: number, id = 1) => ({ itemData: { id, type, name: '', icon: '', quality: 4 } });

test('a tap sends the event for the type of the item and the screen', () => {
  const heard: unknown[] = [];
  const events = [
    ChatNewEvent.CLICK_PROP,
    ChatNewEvent.CLICK_EQUIP,
    GuoQiEvent.GUOQI_TIP,
    CommEvent.CommEvent_ITEM_TIPS,
  ];
  for (const name of events) scope.listen(App.EventMgr, name, ({ type }) => heard.push(type));
  const taps: [Partial<IconData>, string[]][] = [
    [{ ...row(3), fromChatProp: true }, [ChatNewEvent.CLICK_PROP]],
    [{ ...row(4), fromChatEquip: true }, [ChatNewEvent.CLICK_EQUIP]],
    [row(7, 70_001), [CommEvent.CommEvent_ITEM_TIPS]],
    [row(7, 70_002), [GuoQiEvent.GUOQI_TIP]],
    [{ ...row(3), popItemTips: false }, []],
  ];
  for (const [data, wanted] of taps) {
    tap(cell(data));
    expect(heard.splice(0)).toEqual(wanted);
  }
});

test('badges and frames match the type and quality of the item', () => {
  const tool = cell({ ...row(9), extra: { slv: 12, plv: 2 } }).comp!;
  expect([tool.img!.source, tool.labLv!.text, tool.starLv!.source]).toEqual([
    'wj_img_wjdj4_png',
    '12',
    'com_img_wjxj2_png',
  ]);
  const [raised, fresh] = [7, 0].map(lv => cell({ ...row(5), lv }).comp!);
  expect([raised!.labLv!.text, raised!.imgTop2!.visible, fresh!.imgTop2!.visible]).toEqual(['+7', true, false]);
  expect(cell({ ...row(17), extra: { plv: 2 }, star: 3 }).comp!.starLv!.source).toBe('com_img_wjxj3_png');
  expect(cell(row(6)).comp!.imgBg.source).toBe('com_img_wuh3_png');
});

test('a module contributes cells for its own type', () => {
  class FateCell extends CommItemRenderer {
    constructor() {
      super({ skin: 'HeroSoulItemSkin', frame: () => '', tap: () => {} });
    }
    protected override dataChanged(): void {
      this.labName.text = `fate ${this.data.id}`;
    }
  }
  contributions.add({ cells: { 998: FateCell } });
  const fate = cell({ itemType: 998, id: 5 });
  expect([fate.comp instanceof FateCell, fate.comp!.labName.text]).toEqual([true, 'fate 5']);
  fate.data = { ...gold };
  expect(fate.comp!.labName.text).toBe(ItemConfig.getItemName(2));
});

test('only a selected cell has a tick', () => {
  const choice = stage.addChild(new SelectItemIconView());
  // `requireSelection` only means that the cell can be selected.
  choice.data = { ...gold, requireSelection: true };
  choice.selected = true;
  const { imgBlack } = choice.icon.comp!;
  expect([imgBlack.visible, imgBlack.source]).toEqual([true, 'com_img_heizhao_png']);
  choice.icon.comp!.setItemGray(true, 0.5);
  expect([imgBlack.alpha, imgBlack.source]).toEqual([0.5, 'com_img_heizhao2_png']);
});
