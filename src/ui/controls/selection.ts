import { classes, type Display, type EngineEvent, Group, ItemRenderer, List, UIEvent } from '../../engine';

const alwaysUp = (): string => 'up';

/** A list whose selection can be disabled. Then no row can be selected or looks selected. */
export class List2 extends List {
  #allowed = true;

  constructor() {
    super();
    this.onPermanent(UIEvent.CHILD_ADDED, ({ data: row }: EngineEvent<Display>) => this.#updateState(row!), this);
  }

  get allowSelection(): boolean {
    return this.#allowed;
  }
  set allowSelection(on: boolean) {
    if (on === this.#allowed) return;
    this.selectedIndices = [];
    this.allowMultipleSelection = false;
    this.#allowed = on;
    for (const row of this.children) this.#updateState(row);
  }

  override get selectedIndices(): number[] {
    return super.selectedIndices;
  }
  override set selectedIndices(indices: number[]) {
    if (this.#allowed) super.selectedIndices = indices;
  }

  #updateState(row: Display): void {
    if (!(row instanceof ItemRenderer) || !row.inLayout) return;
    if (this.#allowed) delete (row as Partial<ItemRenderer>).getCurrentState;
    else row.getCurrentState = alwaysUp;
    row.invalidateState();
  }
}

/** A group that lets all touches through to what is below it. Despite its name, it is not a horizontal layout. */
export class HGroup extends Group {
  override hitTest(): null {
    return null;
  }
}

classes.add({ List2, HGroup });
