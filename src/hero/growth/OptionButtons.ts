import type { Scope } from '../../core/scope';
import { type Group, type Image, type Label, parseMarkup } from '../../engine';

const PICTURES = { chosen: 'com_btn_lxxzl_png', other: 'com_btn_lxxza_png' };

interface Rules {
  /** Whether the choice is locked at the moment. */
  locked?: () => boolean;
  changed: () => void;
  pictures?: typeof PICTURES;
}

/** Radio buttons, each with a picture and a name. */
export class OptionButtons {
  constructor(
    scope: Scope,
    private readonly group: Group,
    names: readonly string[],
    public chosen: number,
    private readonly rules: Rules,
  ) {
    for (const [index, button] of group.children.entries()) {
      button.excluded = index >= names.length;
      if (button.excluded) continue;
      this.#parts(index)[1].textFlow = parseMarkup(names[index]!);
      scope.tap(button, () => this.choose(index));
    }
    this.#mark();
  }

  #parts(index: number): [Image, Label] {
    return (this.group.children[index] as Group).children as [Image, Label];
  }

  choose(index: number): void {
    if (this.rules.locked?.()) return;
    this.chosen = index;
    this.#mark();
    this.rules.changed();
  }

  #mark(): void {
    const { chosen, other } = this.rules.pictures ?? PICTURES;
    for (const [index] of this.group.children.entries())
      this.#parts(index)[0].source = index === this.chosen ? chosen : other;
  }
}
