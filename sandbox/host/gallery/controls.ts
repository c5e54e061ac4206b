import { CheckBox, classes, type Display, ItemRenderer, type Label, TextInput } from '../../../src/engine';
import {
  Button,
  DropDownList,
  FastSelectValueItem,
  HorizontalSlider,
  ProgressBar,
  RadioButton,
  ToastTipView,
  WxKeFuIcon,
} from '../../../src/ui';
import { captionedGrid, gallery, page } from './gallery';

const COLOURS = ['yellow', 'green', 'blue', 'purple', 'red', 'grey'];
const SIZE = { width: 150, height: 64 };

const button = (colour: string, more: Partial<Button> = {}): Button =>
  Object.assign(new Button(), SIZE, { bgStr: `com_btn_${colour}_png`, label: '出征' }, more);

function greyButton(): Button {
  const grey = button('yellow');
  grey.initialize();
  grey.setBgGray(true);
  return grey;
}

function buttonWithDot(): Button {
  const dot = button('yellow');
  dot.initialize();
  dot.setRedPoint(true);
  return dot;
}

/** Returns three radio buttons of a group, the second one selected. */
function radios(): Record<string, Display> {
  const names = ['魏', '蜀', '吴'];
  return Object.fromEntries(
    names.map((name, index) => [
      name,
      Object.assign(new RadioButton(), { label: name, value: index, group: 'country', selected: index === 1, ...SIZE }),
    ]),
  );
}

const progressBar = (value: number): ProgressBar =>
  Object.assign(new ProgressBar(), { width: 300, height: 20, maximum: 100, value });

function slider(): HorizontalSlider {
  const made = Object.assign(new HorizontalSlider(), { width: 300 });
  made.initialize();
  made.openListener();
  made.sliderValue = 60;
  return made;
}

function amount(): FastSelectValueItem {
  const made = new FastSelectValueItem();
  made.initialize();
  made.initValue(12, 99, 1);
  return made;
}

/** Row of a drop-down list. */
class ChoiceRow extends ItemRenderer<{ str: string }> {
  declare lab: Label;

  constructor() {
    super();
    this.skinName = 'HeroTabItemSkin';
  }

  protected override dataChanged(): void {
    this.lab.text = this.data.str;
  }
}

classes.add({ ChoiceRow });

function dropDown(isUp: boolean): DropDownList {
  const made = Object.assign(new DropDownList(), { width: 170, height: 64 });
  made.initialize();
  made.init({
    itemDatas: ['全部', '魏国', '蜀国'].map((str, idx) => ({ str, idx })),
    itemRenderName: 'ChoiceRow',
    imgBg: 'com_img_shuru_png',
    bgWidth: 170,
    btnUpImg: 'com_btn_green_png',
    btnDownImg: 'com_btn_yellow_png',
    backFunc: () => true,
    isUp,
  });
  return made;
}

function toast(write: (tip: ToastTipView) => void): ToastTipView {
  const tip = new ToastTipView();
  write(tip);
  return tip;
}

function supportIcon(): WxKeFuIcon {
  const icon = new WxKeFuIcon();
  icon.initialize();
  icon.setKefuState(true);
  return icon;
}

gallery.add('controls', () =>
  page({
    按钮: captionedGrid(Object.fromEntries(COLOURS.map(colour => [colour, button(colour)])), SIZE.width, SIZE.height),
    状态: captionedGrid(
      {
        down: button('yellow', { currentState: 'down' }),
        disabled: button('yellow', { enabled: false }),
        'setBgGray(true)': greyButton(),
        'setRedPoint(true)': buttonWithDot(),
      },
      SIZE.width,
      SIZE.height,
    ),
    单选: captionedGrid(radios(), SIZE.width, SIZE.height),
    勾选: captionedGrid(
      {
        off: Object.assign(new CheckBox(), { label: '自动战斗' }),
        on: Object.assign(new CheckBox(), { label: '自动战斗', selected: true }),
      },
      SIZE.width,
      44,
    ),
    数值: captionedGrid(
      {
        'value 0': progressBar(0),
        'value 45': progressBar(45),
        'value 120': progressBar(120),
        HorizontalSlider: slider(),
      },
      320,
      44,
    ),
    输入: captionedGrid(
      {
        TextInput: Object.assign(new TextInput(), {
          prompt: '请输入名字',
          width: 260,
          height: 44,
          textColor: 0x66615c,
        }),
        DropDownList: dropDown(false),
        isUp: dropDown(true),
      },
      320,
      64,
    ),
    数量: captionedGrid({ FastSelectValueItem: amount() }, 440, 64),
    提示: captionedGrid(
      {
        setTipStr: toast(tip => tip.setTipStr('金币不足')),
        setTipTextFlow: toast(tip => tip.setTipTextFlow('<font color=#69D7E1>青龙偃月刀</font>已经强化到了最高等级')),
        WxKeFuIcon: supportIcon(),
      },
      420,
      80,
    ),
  }),
);
