import { App } from '../core/App';
import type { Scope } from '../core/scope';
import { type Display, ItemRenderer } from '../engine';
import { Button } from './controls/Button';
import type { ButtonList } from './controls/tabs';

/** What a window asks of its tabs, whatever draws them. */
export type TabStrip = Pick<
  ButtonList,
  'updateShow' | 'updateLock' | 'updateBtnRedPoint' | 'openSeclectView' | 'getAllBtn'
>;

/** The ground of buttons that look like tabs, where a screen turns its own pages. */
export const tabGround = (chosen: boolean): string => (chosen ? 'com_tab_xzl_png' : 'com_tab_ctl_png');

/** Tabs that the skin itself has: buttons, which get the ground of tabs, or parts with a state "down". */
export class PartStrip implements TabStrip {
  #open?: number;

  constructor(
    private readonly parts: Map<number, Display>,
    scope: Scope,
    select: (view: number) => void,
  ) {
    for (const [view, part] of parts) scope.tap(part, () => view !== this.#open && select(view));
  }

  updateShow(view: number, shown: boolean): void {
    const part = this.parts.get(view)!;
    part.visible = part.includeInLayout = shown;
  }

  /** They have no lock to show: a tap says why one does not open. */
  updateLock(): void {}

  updateBtnRedPoint(view: number, red: boolean | number = false): void {
    const part = this.parts.get(view);
    if (part instanceof Button) part.setRedPoint(Boolean(red));
    if (part instanceof ItemRenderer && part.data) part.data = { ...part.data, red: Boolean(red) };
  }

  getAllBtn(): Record<number, Display | undefined> {
    return Object.fromEntries(this.parts);
  }

  openSeclectView(view: number, ...args: unknown[]): void {
    if (this.#open !== undefined && this.#open !== view) App.ViewMgr.close(this.#open);
    this.#open = view;
    for (const [other, part] of this.parts) {
      if (part instanceof Button) part.bgStr = tabGround(other === view);
      if (part instanceof ItemRenderer) part.selected = other === view;
    }
    App.ViewMgr.open(view, ...args);
  }
}
