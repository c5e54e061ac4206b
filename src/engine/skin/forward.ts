import type { Component } from '../display/component';

interface Forward {
  /** The part that shows the property, and which of its properties does. */
  part: string;
  as: string;
  /** What the property reads as until it is set; the skin draws this by itself. */
  standard: unknown;
  convert?: (value: any) => unknown;
}

const TABLE = Symbol('forwards');
const VALUES = Symbol('forwarded');

/**
 * Properties of a component that its parts show. They may be set before the skin exists, and follow at once afterwards.
 * Declare them in the class with `declare`.
 */
export function forward(type: { prototype: Component }, rows: Record<string, Forward>): void {
  const prototype = type.prototype as any;
  prototype[TABLE] = { ...prototype[TABLE], ...rows };
  for (const [key, row] of Object.entries(rows)) {
    Object.defineProperty(prototype, key, {
      configurable: true,
      get() {
        const values = this[VALUES];
        return values && key in values ? values[key] : row.standard;
      },
      set(value) {
        this[VALUES] ??= {};
        this[VALUES][key] = value;
        show(this, row, value);
      },
    });
  }
}

function show(component: any, { part, as, convert }: Forward, value: unknown): void {
  const target = component[part];
  if (target) target[as] = convert ? convert(value) : value;
}

/** Hands everything set so far to the parts of a new skin. */
export function showForwarded(component: Component): void {
  const { [TABLE]: table, [VALUES]: values } = component as any;
  for (const key in values) show(component, table[key], values[key]);
}
