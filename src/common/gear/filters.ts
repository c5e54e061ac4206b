import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import type { Group, Image, Label } from '../../engine';

/** A filter of a gear list: a quality, a country, or all. */
export interface Filter<R = any> {
  text: number;
  passes: (piece: R) => boolean;
  /** Whether the filter is visible. It is hidden while everything it would show is locked. */
  shown?: () => boolean;
}

const PICTURES = { chosen: 'com_btn_lxxzl_png', other: 'com_btn_lxxza_png' };

/** A row of buttons, each with a picture and a label. The selected one filters a list. */
export class Filters<R> {
  constructor(
    scope: Scope,
    private readonly group: Group,
    private readonly filters: readonly Filter<R>[],
    private readonly changed: (index: number) => void,
    private chosen = 0,
  ) {
    for (const [index, button] of group.children.entries()) {
      const filter = filters[index];
      button.excluded = !filter || filter.shown?.() === false;
      if (!filter) continue;
      this.#parts(index)[1].textFlow = App.tr2(filter.text);
      scope.tap(button, () => this.choose(index));
    }
    this.#mark();
  }

  #parts(index: number): [Image, Label] {
    return (this.group.children[index] as Group).children as [Image, Label];
  }

  passes(piece: R): boolean {
    return this.filters[this.chosen]?.passes(piece) ?? true;
  }

  choose(index: number): void {
    this.chosen = index;
    this.#mark();
    this.changed(index);
  }

  #mark(): void {
    for (const [index] of this.group.children.entries())
      this.#parts(index)[0].source = index === this.chosen ? PICTURES.chosen : PICTURES.other;
  }
}
