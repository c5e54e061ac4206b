import { type Resonance, ResonanceRow, ResonanceView, resonanceLines } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { RowOf } from '../../core/GameData';
import { icons, withSkin } from '../../ui';
import { SymbolConfig } from './SymbolConfig';
import { SymbolEvent } from './SymbolEvent';
import { SymbolProxy } from './SymbolProxy';

/** Lines in a row. The added combat power is shown if the attributes leave a line for it. */
const LINES = 4;

export class SymbolResonanceItemRenderer extends withSkin(ResonanceRow, 'SymbolResonanceItemRendererSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnWake.label = App.tr(17222);
  }
}

/** Pairs of talismans. Once the player has owned both, a bonus for all generals can be activated. */
export class SymbolResonanceView extends withSkin(ResonanceView, 'SymbolResonanceSkin') {
  protected override readonly dialog = { title: 17221 };
  protected readonly rules = {
    row: SymbolResonanceItemRenderer,
    on: [SymbolEvent.SYMBOL_ACTIVE, CommEvent.DAOJU_GX],
    rows: () => Object.values(SymbolConfig.symbol_resonance).map(row => this.#resonance(row)),
  };

  #resonance({ id, name, attribute, strength, treasure }: RowOf<'symbol_resonance'>): Resonance {
    const { symbol } = App.UserData;
    const state = symbol.hk.includes(id) ? 'awake' : symbol.hadAll(treasure) ? 'ready' : 'lacking';
    const members = String(treasure)
      .split(';')
      .map(tid => ({ k: Number(tid), v: 0 }));
    return {
      id,
      name,
      state,
      members: icons(members, { scale: 0.8, isShowCount: false }).map(icon => ({
        ...icon,
        isGray: !symbol.symbols.includes(icon.itemData.id),
      })),
      lines: [...resonanceLines(attribute, 17267), App.tr(17224, strength)].slice(0, LINES),
      activate: () => SymbolProxy.inst().activeReq(id),
    };
  }
}
