import { describe, expect, test } from 'vitest';
import { CONFIG_ORDER, CTRL_ORDER, FIRST_LOADS, LOAD_ORDER, MODEL_ORDER } from './core/boot/bootOrder';
import { allModules } from './lazyModules';
import { modules } from './modules';

const ORDERS = {
  configs: CONFIG_ORDER,
  ctrls: CTRL_ORDER,
  models: MODEL_ORDER,
  loginRequests: [...FIRST_LOADS, ...LOAD_ORDER],
};

describe.each(Object.entries(ORDERS))('%s of the modules', (part, order) => {
  const keysOf = (manifests: typeof modules) =>
    manifests.flatMap(module => Object.keys(module[part as keyof typeof ORDERS] ?? {}));

  test('belong to one module each', () => {
    const keys = keysOf(allModules);
    expect({ takenTwice: keys.filter((key, index) => keys.indexOf(key) !== index) }).toEqual({ takenTwice: [] });
  });

  // Activities and modes need no place: modules without one come last.
  test('have a place in core/boot/bootOrder.ts if the city needs them', () => {
    const places = new Set(order.map(String));
    expect({ withoutPlace: keysOf(modules).filter(key => !places.has(key)) }).toEqual({ withoutPlace: [] });
  });
});

// Otherwise the entry of one module would silently replace that of the other.
test('no two modules have entries for the same id or red dot', () => {
  const tables = allModules.flatMap(module => Object.entries(module)).filter(([, table]) => !Array.isArray(table));
  const entries = tables.flatMap(([name, table]) =>
    Object.keys(table ?? {})
      .filter(key => name === 'reds' || Number(key))
      .map(key => `${name} ${key}`),
  );
  expect({ takenTwice: entries.filter((entry, index) => entries.indexOf(entry) !== index) }).toEqual({
    takenTwice: [],
  });
});
