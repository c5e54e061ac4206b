/** Acts only on another value than the last time: what the player has moved by hand stays there while nothing is new. */
export function whenNew<T>(act: (value: T) => void): (value: T) => void {
  let last: T | undefined;
  return value => {
    if (value === last) return;
    last = value;
    act(value);
  };
}
