import { DOMAdapter, type Sprite, Texture } from 'pixi.js';
import { afterEach, describe, expect, test, vi } from 'vitest';
import {
  BitmapLabel,
  Group,
  host,
  Label,
  paintLabels,
  Rect,
  resources,
  Stage,
  TextInput,
  TouchEvent,
  UIEvent,
} from '../index';
import { escapeMarkup, parseMarkup, type TextRun, toColor } from './markup';

describe('markup', () => {
  const cases: [string, TextRun[]][] = [
    ['', []],
    ['plain  text', [{ text: 'plain  text' }]],
    [`<font color='#FF0000' size="30">a</font>`, [{ text: 'a', color: 0xff0000, size: 30 }]],
    ['<FONT size = 20 color=0x00ff00>a</FONT>', [{ text: 'a', color: 0x00ff00, size: 20 }]],
    [`<font color='ff8a00>a</font>b`, [{ text: 'a', color: 0xff8a00 }, { text: 'b' }]],
    ['<font color=red>a</font>', [{ text: 'a' }]],
    [
      '<font color=1><u>a<font color=>b</font></u>c</font>',
      [
        { text: 'a', color: 1, underline: true },
        { text: 'b', color: 1, underline: true },
        { text: 'c', color: 1 },
      ],
    ],
    ['a</font></u>b<br/>c', [{ text: 'a' }, { text: 'b' }, { text: '\n' }, { text: 'c' }]],
    ['1 < 2 <3> <img src=x> <', [{ text: '1 < 2 <3> <img src=x> <' }]],
    [`<font href='event:item#7'>a</font>`, [{ text: 'a', href: 'item#7' }]],
    [`<font href='javascript:1'>a</font>`, [{ text: 'a' }]],
  ];
  test.each(cases)('%s', (markup, runs) => expect(parseMarkup(markup)).toEqual(runs));

  test("players' texts are escaped", () => {
    const name = `<font href='event:jump#1'>"&lt;"</font>`;
    expect(parseMarkup(`<u>${escapeMarkup(name)}</u>`)).toEqual([{ text: name, underline: true }]);
  });

  test('long malicious texts are parsed quickly', () => {
    // Measured in CPU time, because a busy machine may pause a test for seconds.
    const start = process.cpuUsage();
    for (const piece of ['<font "', `<font a='"`, '<font ', '</u>', '<u>']) parseMarkup(piece.repeat(20_000));
    expect(process.cpuUsage(start).user).toBeLessThan(1_000_000);
  });

  test('converts colours in all notations', () => {
    expect([0x12ab, '#0012AB', '0x0012ab', '0012AB', 'none'].map(toColor)).toEqual([0x12ab, 0x12ab, 0x12ab, 0x12ab, 0]);
  });
});

const make = (values: object, text = ''): Label => Object.assign(new Label(text), { size: 20 }, values);
const textureOf = (label: Label): Texture => (label.pixi as Sprite).texture;
const lineTexts = (label: Label): string[] => label.lines.map(line => line.runs.map(run => run.text).join(''));

describe('label', () => {
  test('breaks lines between any two characters, and keeps all spaces', () => {
    const label = make({ width: 100, lineSpacing: 10 }, '一二三四五六  ');
    expect(lineTexts(label)).toEqual(['一二三四五', '六  ']);
    expect([label.numLines, label.height]).toEqual([2, 50]);
    label.text = '一二\n\n三';
    expect([lineTexts(label), label.height]).toEqual([['一二', '', '三'], 80]);
    label.multiline = false;
    label.width = NaN;
    label.text = '一二三四五六七';
    expect([label.numLines, label.width, label.height]).toEqual([1, 140, 20]);
    expect(make({ width: 5 }, '一二').numLines).toBe(2);
  });

  test.each([
    ['一二三四五。六', ['一二三四', '五。六'], 'no line begins with closing punctuation'],
    ['一二三四五六', ['一二三四', '五六'], 'the last character is not alone on its line'],
    ['一二三四5678', ['一二三四', '5678'], 'a number is not broken'],
    ['0123456789', ['01234567', '89'], 'a number longer than the line is broken'],
  ])('%s: %s', (text, lines) => expect(lineTexts(make({ width: 100 }, text))).toEqual(lines));

  test('a text limited to one line is cut at its width', () => {
    expect(lineTexts(make({ width: 100, maxLines: 1 }, '一二三四5678'))[0]).toContain('一二三四5');
  });

  test('a verse breaks after commas, and only if it needs several lines', () => {
    const verse = make({ width: 100, textAlign: 'verse' }, '一二，三四五');
    expect(lineTexts(verse)).toEqual(['一二，', '三四五']);
    verse.width = 120;
    expect(lineTexts(verse)).toEqual(['一二，三四五']);
  });

  test('wraps at the width set by its container, and adapts its height', () => {
    const box = Object.assign(new Group(), { width: 80 });
    const label = box.addChild(make({ left: 10, right: 10 }, '一二三四五六七'));
    expect([label.width, label.height, box.height]).toEqual([60, 60, 60]);
    box.width = 100;
    expect([label.width, label.height]).toEqual([80, 40]);
    label.text = '一';
    expect([label.width, label.height]).toEqual([80, 20]);
    expect(make({ maxWidth: 50 }, '一二三四').height).toBe(40);
  });

  test('returns to its natural width when the container no longer limits it', () => {
    const box = Object.assign(new Group(), { width: 60 });
    const label = box.addChild(make({ percentWidth: 100 }, '一二三四五六七'));
    expect([label.width, label.height]).toEqual([60, 60]);
    box.width = NaN;
    expect([box.width, label.width, label.height]).toEqual([140, 140, 20]);
  });

  test('stays within its limits, however long the text is', () => {
    const name = '长'.repeat(10_000);
    const cases: [object, number[]][] = [
      [{ maxWidth: 100, maxLines: 1 }, [1, 100, 20]],
      [{ maxWidth: 100, maxLines: 2, lineSpacing: 5 }, [2, 100, 45]],
      [{ width: 90, maxLines: 1 }, [1, 90, 20]],
      [{ percentWidth: 100, maxLines: 1 }, [1, 200, 20]],
      [{ left: 50, right: 50, maxLines: 3 }, [3, 100, 60]],
    ];
    for (const [values, expected] of cases) {
      const label = Object.assign(new Group(), { width: 200 }).addChild(make(values, name));
      expect([label.numLines, label.width, label.height], JSON.stringify(values)).toEqual(expected);
      label.textFlow = [{ text: name, bold: false }];
      expect([label.numLines, label.width, label.height], JSON.stringify(values)).toEqual(expected);
    }
  });

  test('text and textFlow replace each other, even with the same text', () => {
    const label = make({}, '关羽');
    label.textFlow = parseMarkup('<font color=#ff0000 size=40>关羽</font>');
    expect([label.text, label.width, label.height]).toEqual(['关羽', 80, 40]);
    label.text = '关羽';
    expect([label.textFlow, label.width]).toEqual([[{ text: '关羽' }], 40]);
  });

  test('with textAlign spaceBetween, names are at the left and values at the right', () => {
    const label = make({ width: 200, textAlign: 'spaceBetween' }, '攻　击 38\n等级上限：140\n羽扇');
    const ends = label.lines.map(({ runs }) => runs.map(({ text, x, width }) => [text, Math.round(x + width)]));
    expect(ends).toEqual([
      [
        ['攻　击', 60],
        [' 38', 200],
      ],
      [
        ['等级上限：', 100],
        ['140', 200],
      ],
      [['羽扇', 40]],
    ]);
  });

  test('a tap on a link sends its target', () => {
    const stage = new Stage();
    const links: unknown[] = [];
    const label = stage.addChild(make({ x: 100, width: 200, textAlign: 'right' }));
    label.textFlow = parseMarkup(`一二<font href='event:jump#301'>三四</font>`);
    label.on(UIEvent.LINK, ({ data }) => links.push(data));
    // The text is from 220 to 300. Its second half is the link.
    for (const x of [225, 265, 295]) {
      stage.touches.begin(1, x, 10);
      stage.touches.end(1, x, 10);
    }
    expect(links).toEqual(['jump#301', 'jump#301']);
    stage.removeChildren();
  });
});

describe('drawing', () => {
  const stage = new Stage();
  afterEach(() => stage.removeChildren());
  const context = DOMAdapter.get().createCanvas(1, 1).getContext('2d');
  const fillText = vi.spyOn(Object.getPrototypeOf(context), 'fillText');
  /** Draws a frame. Returns how many lines of text were drawn again. */
  const frame = () => {
    fillText.mockClear();
    stage.validateNow();
    paintLabels();
    return fillText.mock.calls.length;
  };

  test('happens once for equal texts, only while visible, and never in an unchanged frame', () => {
    const [first, second] = [stage.addChild(make({}, '同')), stage.addChild(make({ x: 50 }, '同'))];
    const hidden = stage.addChild(make({ visible: false }, '隐'));
    const outside = stage.addChild(Object.assign(new Group(), { excluded: true }));
    outside.addChild(make({}, '外'));
    expect([frame(), frame()]).toEqual([1, 0]);
    expect(textureOf(first)).toBe(textureOf(second));
    hidden.visible = true;
    first.x = 10;
    expect([frame(), frame()]).toEqual([1, 0]);
    outside.excluded = false;
    expect([frame(), frame()]).toEqual([1, 0]);
    second.offAll();
    second.removeFromParent();
    stage.addChild(second).textColor = 0xff0000;
    expect(frame()).toBe(1);
    expect(textureOf(first)).not.toBe(textureOf(second));
  });

  test('a cut line and the full line have different pictures', () => {
    const [whole, short] = [make({}, '一二三四'), make({ maxWidth: 40, maxLines: 1 }, '一二三四')];
    for (const label of [whole, short]) stage.addChild(label);
    expect(frame()).toBe(2);
    expect(textureOf(short).width).toBeLessThan(textureOf(whole).width);
  });

  test.each([
    ['tall', '一\n'.repeat(1000), 'scrollV', 'y'],
    ['wide', '一'.repeat(1000), 'scrollH', 'x'],
  ] as const)(
    'a %s text is drawn in pieces that every GPU supports, and only where it is visible',
    (_, text, scroll, axis) => {
      const page = stage.addChild(Object.assign(new Group(), { width: 200, height: 200, clip: true }));
      const label = page.addChild(make({}, text));
      const pieces = () => label.pixi.children.map(piece => piece as Sprite);
      for (const at of [0, 10_000, 0]) {
        page[scroll] = at;
        frame();
        const [first, last] = [pieces()[0]!, pieces().at(-1)!];
        expect(pieces().length).toBeLessThanOrEqual(2);
        expect(Math.max(first.width, first.height)).toBeLessThanOrEqual(2048);
        // The label has a margin before its first letter.
        expect(first[axis]).toBeLessThanOrEqual(at + 10);
        expect(last[axis] + last[axis === 'x' ? 'width' : 'height']).toBeGreaterThanOrEqual(at + 200);
      }
      label.text = '一';
      frame();
      expect([label.pixi.children.length, textureOf(label).width]).toEqual([0, expect.any(Number)]);
    },
  );

  test("a piece of a large text doesn't draw over neighbouring texts", () => {
    const neighbour = stage.addChild(make({}, '甲'.repeat(9)));
    frame();
    const { source, frame: area } = textureOf(neighbour);
    const page = (source.resource as HTMLCanvasElement).getContext('2d')!;
    const pixels = () => page.getImageData(area.x, area.y, area.width, area.height).data.join();
    const before = pixels();
    // This text is slightly higher than a piece. Its low second piece shares a page with the neighbour.
    const clipped = stage.addChild(Object.assign(new Group(), { width: 200, height: 200, clip: true, scrollV: 950 }));
    clipped.addChild(make({}, '长长长长长长长长长\n'.repeat(56)));
    expect(frame()).toBeGreaterThan(1);
    expect(pixels()).toBe(before);
  });

  test('PixiJS is told to bind other textures when a text leaves its canvas, which may be destroyed', () => {
    const group = stage.addChild(Object.assign(new Group(), { isRenderGroup: true }));
    // Texts of this size have a canvas of their own.
    const [first] = ['大', '小'].map(text => group.addChild(make({ size: 300 }, text)));
    frame();
    group.pixi.renderGroup.structureDidChange = false;
    first!.text = '小';
    frame();
    expect(group.pixi.renderGroup.structureDidChange).toBe(true);
  });

  test('texts on a page have space between them', () => {
    const labels = ['甲', '乙'].map(text => stage.addChild(make({}, text)));
    frame();
    const [first, second] = labels.map(label => textureOf(label).frame);
    expect(first!.y === second!.y && Math.abs(first!.x - second!.x) > first!.width).toBe(true);
  });

  test('reuses the space of removed texts', () => {
    const labels = Array.from({ length: 20 }, () => stage.addChild(make({})));
    const sources = new Set<unknown>();
    for (let round = 0; round < 200; round++) {
      for (const [index, label] of labels.entries())
        label.text = `${'剩'.repeat((index % 4) + 1)}${round * 20 + index}`;
      frame();
      for (const label of labels) sources.add(textureOf(label).source);
    }
    expect(sources.size).toBeLessThanOrEqual(2);
  });
});

test('bitmap label: its size depends on the letters, and missing ones are skipped', () => {
  const letter = (width: number, height: number) =>
    new Texture({ source: Texture.WHITE.source, orig: { width, height } as any });
  vi.spyOn(resources, 'get').mockReturnValue({ 1: letter(20, 30), 2: letter(30, 40) } as any);
  const label = Object.assign(new BitmapLabel(), {
    font: 'red_fnt',
    letterSpacing: -5,
    lineSpacing: -4,
    text: '1x2\n1',
  });
  expect([label.width, label.height, label.glyph('2')?.width, label.glyph('x')]).toEqual([45, 66, 30, undefined]);
});

test('input: the limit counts 16-bit units and never halves a character', () => {
  const input = Object.assign(new TextInput(), { maxChars: 4, prompt: '名字' });
  input.text = 'abc\u{20bb7}d';
  expect([input.text, input.promptDisplay.visible]).toEqual(['abc', false]);
  input.text = '';
  expect(input.promptDisplay.visible).toBe(true);
});

describe('typing', () => {
  /** A field of the page, with the listeners that the input has added. */
  const field = {
    value: '',
    style: {},
    listeners: {} as Record<string, (event: object) => void>,
    addEventListener: (type: string, listener: (event: object) => void) => {
      field.listeners[type] = listener;
    },
    focus() {},
    remove() {},
  };
  const type = (value: string) => {
    field.value = value;
    field.listeners['input']!({});
  };
  const edit = (values: object): TextInput => {
    vi.spyOn(host, 'createField').mockReturnValue(field as never);
    const stage = new Stage();
    vi.spyOn(stage, 'canvas', 'get').mockReturnValue({ parentElement: { appendChild() {} } } as never);
    const input = stage.addChild(Object.assign(new TextInput(), values));
    input.focus();
    return input;
  };

  test('an emoji may arrive in two halves, but only if there is room for both', () => {
    const input = edit({ maxChars: 4 });
    type('ab\ud83d');
    expect([field.value, input.text]).toEqual(['ab\ud83d', 'ab']);
    type('ab\ud83d\ude00');
    expect([field.value, input.text]).toEqual(['ab😀', 'ab😀']);
    type('abc\ud83d');
    expect([field.value, input.text]).toEqual(['abc', 'abc']);
  });

  test('a change of the text can wait for the word that is being composed', () => {
    const input = edit({});
    const clear = () => Object.assign(input, { text: '' });
    field.listeners['compositionstart']!({});
    type('sent ni');
    input.afterWord(clear);
    expect(field.value).toBe('sent ni');
    field.value = 'sent 你';
    field.listeners['compositionend']!({});
    expect([field.value, input.text]).toEqual(['', '']);
  });

  test('a tap on the background only ends typing, a tap on a button also works', () => {
    const tapped = vi.fn();
    const typeAndTap = (target: Rect) => {
      const input = edit({ width: 200, height: 40 });
      input.stage!.addChildAt(target, 0).on(TouchEvent.TAP, tapped);
      input.stage!.touches.begin(0, 300, 300);
      input.stage!.touches.end(0, 300, 300);
      return [input.focused, tapped.mock.calls.length];
    };
    const button = Object.assign(new Rect(100, 100), { x: 250, y: 250 });
    expect([typeAndTap(new Rect(720, 1280)), typeAndTap(button)]).toEqual([
      [false, 0],
      [false, 1],
    ]);
  });

  test('the Enter key confirms a line, and also a full field, where browsers add no new line', () => {
    const confirmed = vi.fn();
    const press = (values: object, text: string) => {
      const input = edit(values).on(UIEvent.CONFIRM, confirmed);
      type(text);
      field.listeners['keydown']!({ key: 'Enter' });
      return input.text;
    };
    expect([press({}, ' name '), confirmed.mock.calls.length]).toEqual(['name', 1]);
    expect([press({ multiline: true, maxChars: 4 }, 'abc'), confirmed.mock.calls.length]).toEqual(['abc', 1]);
    expect([press({ multiline: true, maxChars: 4 }, 'abcd'), confirmed.mock.calls.length]).toEqual(['abcd', 2]);
  });
});

test('a name uses one font, even if the brush font lacks one of its characters', () => {
  const width = (text: string, fontFamily: string) => Object.assign(new Label(text), { fontFamily }).width;
  expect(width('张飞 88', 'brush')).not.toBe(width('张飞 88', 'text'));
  expect(width('张郃 88', 'brush')).toBe(width('张郃 88', 'text'));
});
