import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { type Display, type List, Rows } from '../../engine';
import { type ChoiceData, type IconData, ItemIconView, icons, Picks } from '../../ui';
import { ask } from '../ask';
import { PieceListView, type PieceRules } from './PieceListView';

interface MeltRules<R> extends PieceRules<R> {
  most: () => number;
  /** Said when one more is tapped than there may be; the tap is undone. Without it the newest takes the place. */
  full?: number;
  /** What a piece gives back. */
  yields: (piece: R) => readonly KV[];
  /** Said when nothing is picked; without it nothing is. */
  nothing?: number;
  /** A question before they are gone, where they are worth one. */
  question: (picked: R[]) => number | undefined;
  send: (picked: R[]) => unknown;
}

/** Takes spare gear apart: what is picked, what it brings, and the button that does it. */
export abstract class MeltView<R extends ChoiceData = ChoiceData> extends PieceListView<R> {
  /** What the picked give back; not there where that is told otherwise. */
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

  /** What was picked and is still there stays picked. */
  protected override fill(): void {
    const kept = new Set(this.chosen.map(({ id }) => id));
    super.fill();
    this.#picks ??= this.#begin();
    this.#picks.take(({ id }) => kept.has(id));
  }

  protected override turn(): void {
    this.clear();
    super.turn();
  }

  /** Whether a tapped piece may not be picked as it is. */
  protected refuses(_piece: R): boolean {
    return false;
  }

  protected clear(): void {
    this.#picks?.clear();
  }

  /** Picks these and no others. */
  protected pick(fits: (piece: R) => boolean): void {
    this.#picks?.take(fits);
  }

  protected add(piece: R): void {
    this.#picks?.fill(other => other === piece);
  }

  #begin(): Picks<R> {
    const { most, full, yields } = this.rules;
    this.scope.add(() => {
      this.#picks = undefined;
    });
    return new Picks<R>(this.scope, this.list.itemList, {
      most: most(),
      full,
      yields,
      beyond: full === undefined ? 'newest' : 'refuse',
      refuses: piece => this.refuses(piece),
      changed: picks => this.picked(picks),
    });
  }

  /** Shows what the picks bring, each item once. */
  protected picked(picks: Picks<R>): void {
    if (this.listGain) this.listGain.rows = new Rows<IconData>(icons(picks.yield, { scale: 0.8, isBottom: false }));
  }

  protected melt(): void {
    const { nothing, question, send } = this.rules;
    if (!this.chosen.length) {
      if (nothing) ui.toast(App.tr(nothing));
      return;
    }
    const words = question(this.chosen);
    // Some of them may be gone before the player has answered.
    if (words !== undefined) ask(App.tr(words), () => this.chosen.length && send(this.chosen));
    else send(this.chosen);
  }
}
