import type { Ease } from '../tween';

/** A skin as the theme file holds it: plain data that the engine turns into parts of a component. */
export interface SkinNode {
  /** Name of a registered class. */
  type: string;
  /** The part's name on the host component. */
  id?: string;
  /** States in which the node is shown; absent means always. */
  in?: string[];
  /** Properties that differ by state. */
  when?: Record<string, Record<string, unknown>>;
  /** Properties that follow a property of the host. */
  binds?: Record<string, string>;
  props?: Record<string, unknown>;
  children?: SkinNode[];
}

/** One movement of a part: from `at`, over `ms`, to the given values; 0 ms sets them at once. */
export interface TimelineStep {
  part: string;
  at: number;
  ms: number;
  to: Record<string, number>;
  ease?: Ease;
}

export interface SkinData {
  states: string[];
  timelines?: Record<string, TimelineStep[]>;
  /** Properties of the host itself: size, layout, minimum size. */
  props?: Record<string, unknown>;
  when?: Record<string, Record<string, unknown>>;
  binds?: Record<string, string>;
  children?: SkinNode[];
}

export interface Theme {
  skins: Record<string, SkinData>;
  /** The skin that a class wears unless told otherwise. */
  classes: Record<string, string>;
}

export type LayoutData =
  | { type: 'basic' }
  | {
      type: 'vertical' | 'horizontal' | 'tile';
      gap?: number;
      horizontalGap?: number;
      verticalGap?: number;
      paddingLeft?: number;
      paddingRight?: number;
      paddingTop?: number;
      paddingBottom?: number;
      horizontalAlign?: 'left' | 'center' | 'right' | 'justify';
      verticalAlign?: 'top' | 'middle' | 'bottom' | 'justify';
      requestedColumnCount?: number;
      columnWidth?: number;
      rowHeight?: number;
    };
