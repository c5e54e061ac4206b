/** Arguments of views that need some. The development server collects them from the modules' `sandbox.ts`. */
declare module 'virtual:view-args' {
  export const viewArgs: Record<number, () => unknown[]>;
}
