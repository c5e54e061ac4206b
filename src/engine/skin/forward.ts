import type { Component } from '../display/component';

interface Forward {
  /** The part that shows the value, and which of its properties receives it. */
  part: string;
  as: string;
  /** Value of the property until it is set. It matches what the skin shows by default. */
  standard: unknown;
  convert?: (value: any) => unknown;
}

const TABLE = Symbol('forwards');
const VALUES = Symbol('forwarded');

/**
 * Declares properties of a component that are passed to its parts. They can be set before the skin exists, and are
 * applied when it does. The class must declare them with `declare`.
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

/** Passes all values set so far to the parts of a new skin. */
export function passValuesToParts(component: Component): void {
  const { [TABLE]: table, [VALUES]: values } = component as any;
  for (const key in values) show(component, table[key], values[key]);
}
