import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { type Display, type List, Rows } from '../../engine';
import { type ChoiceData, type IconData, ItemIconView, icons, Picks } from '../../ui';
import { ask } from '../ask';
import { PieceListView, type PieceRules } from './PieceListView';

interface MeltRules<R> extends PieceRules<R> {
  maxCount: () => number;
  /** Toast for a selection beyond the limit. Without it, the new piece replaces the last one. */
  fullToast?: number;
  /** Returns what melting a piece gives. */
  yields: (piece: R) => readonly KV[];
  /** Toast for a tap without a selection; none by default. */
  emptyToast?: number;
  /** Returns a text id to ask for confirmation, if the selected pieces are valuable. */
  question: (picked: R[]) => number | undefined;
  /** Receives the selected pieces in the order of the list. */
  send: (picked: R[]) => unknown;
}

/** Melts spare gear. Shows the selected pieces and what they give. */
export abstract class MeltView<R extends ChoiceData = ChoiceData> extends PieceListView<R> {
  /** Items that the selected pieces give. Some skins show them in another way. */
  declare listGain?: List;
  declare btnMelt: Display;

  protected abstract override readonly rules: MeltRules<R>;
  #picks?: Picks<R>;

  override open(..._args: any[]): void {
    super.open();
    if (this.listGain) this.listGain.renderer = ItemIconView;
    this.scope.tap(this.btnMelt, this.melt, this);
  }

  protected get chosen(): R[] {
    return this.#picks?.entries ?? [];
  }

  /** Pieces that still exist stay selected. */
  protected override fill(): void {
    const kept = new Set(this.chosen.map(({ id }) => id));
    super.fill();
    this.#picks ??= this.#createPicks();
    this.#picks.select(({ id }) => kept.has(id));
  }

  /** Also clears the selection, for example after choosing a filter. */
  protected override fillFromTop(): void {
    this.clear();
    super.fillFromTop();
  }

  /** Whether a tapped piece can't be selected. */
  protected refuses(_piece: R): boolean {
    return false;
  }

  protected clear(): void {
    this.#picks?.clear();
  }

  /** Selects these pieces instead of the current ones. */
  protected pick(fits: (piece: R) => boolean): void {
    this.#picks?.select(fits);
  }

  /** Selects one more piece. */
  protected add(piece: R): void {
    this.#picks?.selectMore(other => other === piece);
  }

  #createPicks(): Picks<R> {
    const { maxCount, fullToast, yields } = this.rules;
    this.scope.onEnd(() => {
      this.#picks = undefined;
    });
    return new Picks<R>(this.scope, this.list.itemList, {
      most: maxCount(),
      limitText: fullToast,
      yields,
      atLimit: fullToast === undefined ? 'newest' : 'refuse',
      refuses: piece => this.refuses(piece),
      changed: picks => this.picked(picks),
    });
  }

  /** Shows what the selected pieces give, with equal items added up. */
  protected picked(picks: Picks<R>): void {
    if (this.listGain) this.listGain.rows = new Rows<IconData>(icons(picks.yield, { scale: 0.8, isBottom: false }));
  }

  protected melt(): void {
    const { emptyToast, question, order, send } = this.rules;
    if (!this.chosen.length) {
      if (emptyToast) ui.toast(App.tr(emptyToast));
      return;
    }
    const questionText = question(this.chosen);
    const sendChosen = () => send([...this.chosen].sort(order));
    // Some pieces may no longer exist when the player answers.
    if (questionText !== undefined) ask(App.tr(questionText), () => this.chosen.length && sendChosen());
    else sendChosen();
  }
}
