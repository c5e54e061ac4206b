/** What views are opened with that need it: the development server gathers it from the modules' stand-ins. */
declare module 'virtual:view-args' {
  export const viewArgs: Record<number, () => unknown[]>;
}
