import { type Context, icon, lettering, linear, radial, roundRect, TURN, withShadow } from './brush';
import { drawItem, type ItemWord } from './items';
import type { Painter, Painters } from './painters';

/** Instructions for adding a shortcut to the game in an app: a phone, the place to tap on it, and a text. */

const PHONE = { x: 152, y: 18, w: 220, h: 272 } as const;
const GAME_ICON: ItemWord = 'seal';

/** Draws a ring that shows where to tap. */
function ring(c: Context, x: number, y: number, radius: number): void {
  c.fillStyle = radial(c, x, y, radius * 1.7, [0.4, 'rgba(255,196,70,.65)'], [1, 'rgba(255,196,70,0)']);
  c.fillRect(x - radius * 2, y - radius * 2, radius * 4, radius * 4);
  c.beginPath();
  c.arc(x, y, radius, 0, TURN);
  c.strokeStyle = '#d8402c';
  c.lineWidth = 5;
  c.stroke();
}

function tile(c: Context, x: number, y: number, size: number, colour: string, sign?: string): void {
  roundRect(c, x, y, size, size, size / 4);
  c.fillStyle = colour;
  c.fill();
  if (sign) icon(c, sign, x + size * 0.2, y + size * 0.2, size * 0.6, { fill: '#ffffff' });
}

function gameIcon(c: Context, x: number, y: number, size: number): void {
  tile(c, x, y, size, '#a32a1c');
  drawItem(c, GAME_ICON, x + size * 0.1, y + size * 0.1, size * 0.8);
}

const COLOURS = ['#5aa0c8', '#6fb06a', '#d89a4a', '#9a78c0'];

/** Functions that draw the phone's screen at each step. `targetIcon` stands for the list or home screen. */
const SCREENS: ((c: Context, targetIcon: string) => void)[] = [
  /** The running game, with the app's menu in its corner. */
  c => {
    gameIcon(c, 222, 130, 80);
    roundRect(c, 304, 42, 52, 24, 12);
    c.fillStyle = 'rgba(43,29,20,.55)';
    c.fill();
    for (const x of [318, 330, 342]) {
      c.beginPath();
      c.arc(x, 54, 3.5, 0, TURN);
      c.fillStyle = '#ffffff';
      c.fill();
    }
    ring(c, 330, 54, 30);
  },
  /** The open menu, with the entry that adds the shortcut. */
  (c, targetIcon) => {
    gameIcon(c, 232, 70, 60);
    roundRect(c, 162, 172, 200, 108, 14);
    c.fillStyle = '#f4efe4';
    c.fill();
    for (const [at, colour] of COLOURS.slice(0, 3).entries())
      tile(c, 176 + at * 62, 200, 48, colour, at === 1 ? targetIcon : undefined);
    ring(c, 262, 224, 36);
  },
  /** The list with the shortcut, among other games. */
  c => {
    for (let at = 0; at < 9; at++) {
      const [x, y] = [172 + (at % 3) * 64, 62 + Math.floor(at / 3) * 68];
      if (at === 4) gameIcon(c, x, y, 52);
      else tile(c, x, y, 52, COLOURS[at % COLOURS.length]!);
    }
    ring(c, 262, 156, 40);
  },
  /** The reward. */
  c => {
    c.fillStyle = radial(c, 262, 150, 110, [0, 'rgba(255,214,110,.9)'], [1, 'rgba(255,214,110,0)']);
    c.fillRect(152, 40, 220, 220);
    drawItem(c, 'goldchest', 202, 92, 120);
  },
];

const step = (at: number, words: string, targetIcon: string): Painter => ({
  size: [523, 360],
  draw(c, w, h) {
    c.fillStyle = linear(c, 0, 0, 0, h, [0, '#f8ead0'], [1, '#e4cd9c']);
    c.fillRect(0, 0, w, h);
    const { x, y, w: wide, h: high } = PHONE;
    withShadow(c, 14, 6, () => {
      roundRect(c, x - 10, y - 10, wide + 20, high + 20, 26);
      c.fillStyle = '#2b1d14';
      c.fill();
    });
    c.save();
    roundRect(c, x, y, wide, high, 16);
    c.fillStyle = linear(c, 0, y, 0, y + high, [0, '#8fc4d8'], [1, '#f6ead0']);
    c.fill();
    c.clip();
    SCREENS[at]!(c, targetIcon);
    c.restore();
    c.fillStyle = 'rgba(43,29,20,.82)';
    c.fillRect(0, h - 56, w, 56);
    lettering(c, words, w / 2 + 18, h - 27, 26, '#fffaf3', '', 0, 'Text');
    c.beginPath();
    c.arc(36, h - 28, 19, 0, TURN);
    c.fillStyle = '#ffd45e';
    c.fill();
    lettering(c, `${at + 1}`, 36, h - 27, 25, '#4a1c0e', '', 0, 'Text');
  },
});

/** Paints the four steps. `menuEntry` is the text to select in the app's menu, `thirdStep` the text of that step. */
const guide = (name: string, targetIcon: string, menuEntry: string, thirdStep: string): Painters =>
  Object.fromEntries(
    ['点击右上角的菜单按钮', `选择“${menuEntry}”`, thirdStep, '进入游戏，领取奖励'].map((words, at) => [
      `${name}_img_ts0${at + 1}_png`,
      step(at, words, targetIcon),
    ]),
  );

export const launchPictures: Painters = {
  ...guide('tjzm', 'smartphone', '添加到桌面', '在桌面点击游戏图标'),
  ...guide('tjyy', 'health-normal', '添加到我的游戏', '在我的游戏中点击图标'),
  ...guide('scyx', 'round-star', '收藏', '在我的收藏中点击图标'),
};
