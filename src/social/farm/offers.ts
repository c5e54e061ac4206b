import { App } from '../../core/App';
import type { Image } from '../../engine';
import { Component } from '../../engine';
import type { DialogView, IconData } from '../../ui';
import { withSkin } from '../../ui';
import { Field } from './types';

const NOT_PLANTED_TEXT = 18237;

/** Cell of a fertilizer to choose. */
export class FarmOfferItem extends withSkin(Component, 'FarmOfferSkin') {
  show(item: IconData): void {
    this.icon.data = item;
  }
}

/** Cell of a steward to choose. */
export class FarmStewardItemRenderer extends withSkin(Component, 'FarmStewardItemSkin') {}

/** Marks the chosen cell. */
export function choose(cells: readonly { imgSelect: Image }[], chosen: number): void {
  for (const [index, { imgSelect }] of cells.entries()) imgSelect.visible = index === chosen;
}

/** If the crop has been harvested meanwhile, closes the view and returns the reason. Otherwise returns `false`. */
export function closeIfHarvested(view: DialogView): string | false {
  if (App.UserData.farm.st !== Field.EMPTY) return false;
  view.closeSelf();
  return App.tr(NOT_PLANTED_TEXT);
}
