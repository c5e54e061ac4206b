import type { Ease } from '../tween';

/** A node of a skin in the theme file: plain data from which the engine creates parts of a component. */
export interface SkinNode {
  /** Name of a registered class. */
  type: string;
  /** Name of the part's field on the component. */
  id?: string;
  /** States in which the node is shown. By default all. */
  in?: string[];
  /** Properties that differ by state. */
  when?: Record<string, Record<string, unknown>>;
  /** Properties bound to a property of the component. */
  binds?: Record<string, string>;
  props?: Record<string, unknown>;
  children?: SkinNode[];
}

/** One movement of a part. It starts at `at` and takes `ms` milliseconds; 0 sets the values at once. */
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
  /** Properties of the component itself: size, layout, minimum size. */
  props?: Record<string, unknown>;
  when?: Record<string, Record<string, unknown>>;
  binds?: Record<string, string>;
  children?: SkinNode[];
}

export interface Theme {
  skins: Record<string, SkinData>;
  /** Default skin of each class. */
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
