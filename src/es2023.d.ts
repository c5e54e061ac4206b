/**
 * The functions of ES2023 that the oldest supported browsers have (see `docs/web-host.md`). They lack all others, so `lib`
 * in `tsconfig.json` ends with ES2022.
 */
interface FindsLast<T> {
  findLast<S extends T>(test: (value: T, index: number) => value is S): S | undefined;
  findLast(test: (value: T, index: number) => unknown): T | undefined;
  findLastIndex(test: (value: T, index: number) => unknown): number;
}
interface Array<T> extends FindsLast<T> {}
interface ReadonlyArray<T> extends FindsLast<T> {}
