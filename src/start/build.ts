import { type Display, Group, Image, Label, setPressEffect, stage, type TextRun, TouchEvent, UIEvent } from '../engine';

/** The start script has no skins: its screens are built with the functions of this file. */

/** Properties of a display, without its methods. */
type Values<T> = Partial<{ [K in keyof T]: T[K] extends (...args: any[]) => unknown ? never : T[K] }>;

const LIGHT = 0xfffaf3;
export const DARK = 0x66615c;

export function picture(source: string, values: Values<Image> = {}): Image {
  return Object.assign(new Image(source), values);
}

export function textLabel(text: string | TextRun[], values: Values<Label> = {}): Label {
  const label = new Label();
  Object.assign(label, { textColor: LIGHT }, values);
  if (typeof text === 'string') label.text = text;
  else label.textFlow = text;
  return label;
}

export function box(values: Values<Group> = {}, ...children: Display[]): Group {
  const group = new Group();
  Object.assign(group, values);
  for (const child of children) group.addChild(child);
  return group;
}

/** Creates a tappable group of this size, with the press effect around its middle. */
export function tappable(
  width: number,
  height: number,
  tapped: () => void,
  values: Values<Group>,
  ...children: Display[]
): Group {
  const group = box(
    { width, height, anchorOffsetX: width / 2, anchorOffsetY: height / 2, touchChildren: false, ...values },
    ...children,
  );
  setPressEffect(group);
  group.on(TouchEvent.TAP, tapped, group);
  return group;
}

/** Creates a button: a label on a picture that fills it. */
export function textButton(
  source: string,
  text: string,
  tapped: () => void,
  values: Values<Group> & { size?: number } = {},
): Group {
  const { size = 28, width = 217, height = 73, ...rest } = values;
  return tappable(
    width,
    height,
    tapped,
    rest,
    picture(source, { percentWidth: 100, percentHeight: 100 }),
    textLabel(text, { size, stroke: 2, strokeColor: 0x875d33, horizontalCenter: 0, verticalCenter: 0 }),
  );
}

/** Keeps a display as large as the window, including the borders that a wide window has beside the stage. */
export function fillWindow(target: Display): void {
  const fit = () => {
    const { x, y } = stage.fromScreen(0, 0);
    Object.assign(target, { x, y, width: stage.width - 2 * x, height: stage.height - 2 * y });
  };
  target.on(UIEvent.ADDED, () => {
    stage.on(UIEvent.RESIZE, fit, target);
    fit();
  });
  target.on(UIEvent.REMOVED, () => stage.off(UIEvent.RESIZE, fit, target));
}
