import { Component, type Display, Group, Scroller, TextInput, ToggleButton } from '../../engine';

/** Returns a display, and the parts in it that belong to the same skin. Other components manage their own parts. */
const partsOf = (display: Display): Display[] =>
  display instanceof Group && (display instanceof Scroller || !(display instanceof Component))
    ? [display, ...display.children.flatMap(partsOf)]
    : [display];

/** Returns what the player and animations change in a part. */
function stateOf(part: Display): object {
  const { visible, alpha, scaleX, scaleY } = part;
  const input =
    part instanceof TextInput ? { text: part.text } : part instanceof ToggleButton && { selected: part.selected };
  return { visible, alpha, scaleX, scaleY, ...input };
}

function* scrollersIn(group: Group): Generator<Scroller> {
  for (const child of group.children) {
    if (child instanceof Scroller) yield child;
    if (child instanceof Group) yield* scrollersIn(child);
  }
}

/** Records the parts of a new view. Returns a function that resets them, and scrolls all lists to their start. */
export function recordInitialState(view: Component): () => void {
  const { currentState } = view;
  const states = view.children.flatMap(partsOf).map(part => [part, stateOf(part)] as const);
  return () => {
    // Also the state of the skin. Otherwise `open` might set the same state again, which would not hide its parts.
    view.currentState = currentState;
    for (const [part, state] of states) Object.assign(part, state);
    for (const { viewport } of scrollersIn(view)) if (viewport) viewport.scrollH = viewport.scrollV = 0;
  };
}
