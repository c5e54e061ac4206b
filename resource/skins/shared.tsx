import { horizontal } from 'skin/jsx-runtime';
import { style } from '../art/style';

/** What screens have in common: colours of words, places, and frames that recur. */

/** On parchment: what is read, and what heads it. */
export const INK = style.text;
export const HEADING = style.heading;
/** On buttons, tabs and titles, with a stroke. */
export const LIGHT = style.light;
export const STROKE = { stroke: 2, strokeColor: style.lightStroke } as const;
/** Enough and done; short and refused. */
export const GOOD = style.good;
export const BAD = style.bad;

export const ALL = { width: '100%', height: '100%' } as const;
export const MIDDLE = { horizontalCenter: 0, verticalCenter: 0 } as const;

/** Darkens what lies behind a window, and keeps touches from it. */
export const Shade = ({ id }: { id?: string }) => <rect id={id} {...ALL} fillColor={0} fillAlpha={0.6} touchEnabled />;

interface WindowProps {
  /** The part names of shade, title and close button. */
  shade?: string;
  title?: string;
  close?: string;
  width?: number;
  height: number;
  children?: unknown;
}

/** A popup for views that bring no dialog frame of their own: parchment with a title, in the middle of a shaded stage. */
export const Window = ({ shade, title, close = 'closeBtn', width = 660, height, children }: WindowProps) => [
  <Shade id={shade} />,
  <group width={width} height={height} {...MIDDLE}>
    <image source="com_img_tab2_png" {...ALL} touchEnabled />
    <label id={title} size={26} textColor={LIGHT} {...STROKE} horizontalCenter={0} top={24} />
    {children as never}
    <button id={close} bgStr="com_btn_close_png" right={-4} top={4} />
  </group>,
];

/** Something to type into, on its inset ground. */
export const Field = ({ id, width = 440 }: { id: string; width?: number }) => (
  <group width={width} height={64}>
    <image source="com_img_shuru_png" {...ALL} />
    <textInput id={id} left={20} right={20} height={40} verticalCenter={0} size={24} />
  </group>
);

export const Step = ({ id, label, size = 56 }: { id: string; label: string; size?: number }) => (
  <button id={id} label={label} bgStr="com_btn_green_png" skColor="#875D33" width={size} height={56} />
);

/** How many of something: the number between steps of one and ten. */
export const Amount = (place: { in?: string; bottom?: number }) => (
  <group {...place} horizontalCenter={0} height={60} layout={horizontal({ gap: 12, verticalAlign: 'middle' })}>
    <Step id="jian10" label="-10" size={72} />
    <Step id="jian" label="-" />
    <group width={132} height={54}>
      <image source="com_img_shuru_png" {...ALL} />
      <label id="num" size={26} textColor={INK} {...MIDDLE} />
    </group>
    <Step id="jia" label="+" />
    <Step id="jia10" label="+10" size={72} />
  </group>
);
