import { App } from '../core/App';
import type { Scope } from '../core/scope';
import { type Display, ItemRenderer } from '../engine';
import { Button } from './controls/Button';
import type { ButtonList } from './controls/tabs';

/** Functions that a window needs from its tabs, however they are drawn. */
export type TabStrip = Pick<
  ButtonList,
  'updateShow' | 'updateLock' | 'updateBtnRedPoint' | 'openSeclectView' | 'getAllBtn'
>;

/** Returns the background of buttons that look like tabs, for screens that switch pages themselves. */
export const tabGround = (chosen: boolean): string => (chosen ? 'com_tab_xzl_png' : 'com_tab_ctl_png');

/** Tabs that are parts of the skin: buttons, which get the background of tabs, or parts with a state "down". */
export class PartStrip implements TabStrip {
  #openView?: number;

  constructor(
    private readonly parts: Map<number, Display>,
    scope: Scope,
    select: (view: number) => void,
  ) {
    for (const [view, part] of parts) scope.tap(part, () => view !== this.#openView && select(view));
  }

  updateShow(view: number, shown: boolean): void {
    const part = this.parts.get(view)!;
    part.visible = part.includeInLayout = shown;
  }

  /** These tabs show no lock. A tap shows why a tab is closed. */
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
    if (this.#openView !== undefined && this.#openView !== view) App.ViewMgr.close(this.#openView);
    this.#openView = view;
    for (const [other, part] of this.parts) {
      if (part instanceof Button) part.bgStr = tabGround(other === view);
      if (part instanceof ItemRenderer) part.selected = other === view;
    }
    App.ViewMgr.open(view, ...args);
  }
}
