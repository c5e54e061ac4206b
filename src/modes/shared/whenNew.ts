/** Returns a function that ignores a repeated value, so that a redraw does not undo the player's scrolling. */
export function whenNew<T>(act: (value: T) => void): (value: T) => void {
  let last: T | undefined;
  return value => {
    if (value === last) return;
    last = value;
    act(value);
  };
}
