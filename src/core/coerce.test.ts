import { expect, test } from 'vitest';
import { faults, watchFaults } from '../../testing/faults';
import { coerceRecord, recordsOf } from './coerce';

watchFaults();

test('a record keeps the types of its fields, whatever the server sends', () => {
  const start = { gifts: {}, days: [] as number[], price: '' };
  const cases: [received: unknown, expected: object][] = [
    [undefined, start],
    [[], start],
    [
      { days: {}, gifts: [], price: 3 },
      { ...start, price: 3 },
    ],
    [
      { gifts: { 1: 5 }, more: 1 },
      { ...start, gifts: { 1: 5 }, more: 1 },
    ],
    [[7], { ...start, 0: 7 }],
  ];
  for (const [received, expected] of cases) expect(coerceRecord(start, received, 'shop')).toEqual(expected);
  expect(faults()).toEqual([]);
  expect([coerceRecord(start, 'odd', 'shop'), coerceRecord(start, { days: 1 }, 'shop')]).toEqual([start, start]);
  expect(faults().map(fault => fault.replace(/^message \S+ /, ''))).toEqual(['shop is no map', 'shop.days is no list']);
});

test('a list of records drops all other values', () => {
  expect(recordsOf([1, { id: 2 }, null, 'odd', []], 'rows')).toEqual([{ id: 2 }]);
  expect([recordsOf(undefined, 'rows'), recordsOf({}, 'rows')]).toEqual([[], []]);
});
