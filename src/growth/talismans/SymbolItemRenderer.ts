import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import { Scope } from '../../core/scope';
import { ui } from '../../core/ui';
import { TALISMAN_DETAILS } from '../../core/views/screens';
import { Component, TouchEvent, UIEvent } from '../../engine';
import { withSkin } from '../../ui';
import { lightEmblem } from './emblem';
import { SymbolConfig, type Talisman } from './SymbolConfig';
import { SymbolConst } from './SymbolEvent';

export interface Slot {
  heroId: number;
  pos: number;
  itemData?: Talisman;
  /** Whether the slot has a talisman. */
  isWear: boolean;
  isLock: boolean;
  isRed: boolean;
}

const CHOICE_VIEW = 47710;

/** Slot for a talisman: locked, empty, or with its emblem effect. */
export class SymbolItemRenderer extends withSkin(Component, 'SymbolItemRendererSkin') {
  readonly #scope = new Scope();
  #slot?: Slot;
  /** Type of the talisman whose emblem is shown. */
  #shownType?: number;

  constructor() {
    super();
    this.onPermanent(TouchEvent.TAP, this.#tap, this);
    this.onPermanent(UIEvent.REMOVED, this.#reset, this);
  }

  updateData(slot: Slot): void {
    this.#slot = slot;
    const { itemData, isWear, isLock, isRed } = slot;
    const row = itemData && SymbolConfig.symbol_base[itemData.tid];
    this.imgRed.visible = isRed;
    this.imgLock.visible = isLock;
    this.imgEmpty.visible = !isWear;
    this.imgAdd.visible = !isWear && !isLock && isRed;
    this.labName.text = row?.name ?? App.tr(isLock ? 17200 : 17250);
    this.#showEmblem(row);
  }

  #showEmblem(row: RowOf<'symbol_base'> | undefined): void {
    if (row?.id === this.#shownType) return;
    this.#scope.clear();
    this.#shownType = row?.id;
    if (row) lightEmblem(this.#scope, this.gEffect, row);
  }

  #reset(): void {
    this.#scope.clear();
    this.#slot = undefined;
    this.#shownType = undefined;
  }

  #tap(): void {
    if (!this.#slot) return;
    const { isLock, itemData, heroId, pos } = this.#slot;
    if (isLock) ui.toast(App.tr(17251));
    else if (itemData) App.ViewMgr.open(TALISMAN_DETAILS, itemData, SymbolConst.DETAILS, heroId, pos);
    else App.ViewMgr.open(CHOICE_VIEW, heroId, pos);
  }
}
