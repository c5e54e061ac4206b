import type { Image } from '../../engine';
import { Component } from '../../engine';
import type { IconData } from '../../ui';
import { wearing } from '../../ui';

declare module '../../engine/skin/components' {
  interface Components {
    FarmOfferItem: FarmOfferItem;
    FarmStewardItemRenderer: FarmStewardItemRenderer;
  }
}

/** A fertilizer to choose. */
export class FarmOfferItem extends wearing(Component, 'FarmOfferSkin') {
  show(item: IconData): void {
    this.icon.data = item;
  }
}

/** A steward to choose. */
export class FarmStewardItemRenderer extends wearing(Component, 'FarmStewardItemSkin') {}

/** Marks the chosen one of several. */
export function choose(cells: readonly { imgSelect: Image }[], chosen: number): void {
  for (const [index, { imgSelect }] of cells.entries()) imgSelect.visible = index === chosen;
}
