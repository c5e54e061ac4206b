import { describe, expect, test, vi } from 'vitest';
import { classes } from '../engine/classes';
import { BaseClass, BaseCtrl, BaseVo } from './base';
import { Countdown } from './countdown';
import { append, inFront, merge, notNegative, patchBy, patchMap } from './merge';
import { ObjectPool } from './ObjectPool';
import { CtrlMgr } from './services/CtrlMgr';

test('each class has one instance, created with the arguments of the first call', () => {
  class Purse extends BaseClass {
    constructor(readonly gold = 0) {
      super();
    }
  }
  class Chest extends Purse {}
  expect([Purse.inst(5), Purse.inst().gold]).toEqual([Purse.inst(9), 5]);
  expect([Chest.inst().gold, Chest.inst() instanceof Chest]).toEqual([0, true]);
});

test('a flyweight computes the data of a record only when it is stale', () => {
  const updated: unknown[] = [];
  class HeroVo extends BaseVo<{ atk: number }> {
    override update(): boolean {
      updated.push(this.id);
      this.fenv!['power'] = this.data!.atk * 2;
      return true;
    }
  }
  const vo = new HeroVo();
  for (const id of [1, 2, 1]) vo.set(id, { atk: id });
  expect([updated, vo.fenv]).toEqual([[1, 2], { power: 2 }]);
  vo.markUpdate(2);
  vo.set(2, { atk: 50 });
  vo.allMark(true);
  expect([vo.fenv, vo.clear().fenv]).toEqual([{ power: 100 }, undefined]);
  expect(updated).toEqual([1, 2, 2, 2]);
});

test('a controller keeps its id until it is unregistered', () => {
  const [ctrls, first, second] = [new CtrlMgr(), new BaseCtrl(), new BaseCtrl()];
  for (const ctrl of [first, second]) ctrls.register(1, ctrl);
  expect(ctrls.getCtrl(1)).toBe(first);
  ctrls.unregister(1);
  ctrls.register(1, second);
  expect(ctrls.getCtrl(1)).toBe(second);
});

test('a pooled object has one user at a time, even if it is returned twice', () => {
  classes.add({ Arrow: class {} });
  const arrow = ObjectPool.pop('Arrow');
  for (let i = 0; i < 2; i++) ObjectPool.push(arrow);
  expect(ObjectPool.pop('Arrow')).toBe(arrow);
  expect(ObjectPool.pop('Arrow')).not.toBe(arrow);
});

describe('merging a server body into a record', () => {
  const rows = [
    { id: 1, lv: 5, star: 2 },
    { id: 2, lv: 7, star: 3 },
  ];
  test.each([
    [
      'applies 0, false and empty lists, and ignores missing and null values',
      { a: 1, b: true, c: [1], d: 4 },
      { a: 0, b: false, c: [], d: null },
      {},
      { a: 0, b: false, c: [], d: 4 },
    ],
    ['merges only the given keys', { a: 1 }, { a: 2, b: 3 }, { only: ['a'] }, { a: 2 }],
    [
      'merges rows by id',
      { u: rows },
      {
        u: [
          { id: 2, lv: 8 },
          { id: 3, lv: 1 },
        ],
      },
      { rules: { u: patchBy('id') } },
      { u: [rows[0], { id: 2, lv: 8, star: 3 }, { id: 3, lv: 1 }] },
    ],
    [
      'merges changed entries of a map',
      { m: { 1: 1, 2: 2 } },
      { m: { 2: 5 } },
      { rules: { m: patchMap } },
      { m: { 1: 1, 2: 5 } },
    ],
    ['appends new entries up to a cap', { l: [1, 2] }, { l: [3, 4] }, { rules: { l: append(3) } }, { l: [2, 3, 4] }],
    [
      'puts new entries in front, the last one first',
      { l: [1] },
      { l: [2, 3] },
      { rules: { l: inFront } },
      { l: [3, 2, 1] },
    ],
    [
      'ignores negative numbers',
      { n: 3, k: 3 },
      { n: -1, k: 0 },
      { rules: { n: notNegative, k: notNegative } },
      { n: 3, k: 0 },
    ],
  ])('%s', (_, record, body, options, expected) => {
    expect(merge(record, body, options)).toEqual(expected);
  });

  test('never replaces methods or the prototype', () => {
    const record = { n: 1, getRed: () => true };
    merge(record, JSON.parse('{"n":2,"getRed":0,"__proto__":{"admin":1}}'));
    expect([record.n, record.getRed(), 'admin' in record]).toEqual([2, true, false]);
    expect(merge(record, 'refused')).toBe(record);
  });
});

test('a countdown starts when its value arrives, keeps its unit, and stops at zero', () => {
  const now = vi.spyOn(Date, 'now').mockReturnValue(1000);
  const [seconds, ms] = [new Countdown('s', 10), new Countdown('ms', 9000)];
  now.mockReturnValue(5500);
  expect([seconds.left(), seconds.leftMs, ms.left(), seconds.value]).toEqual([6, 6000, 4500, 10]);
  seconds.set(3);
  now.mockReturnValue(60_000);
  expect([seconds.left(), ms.left()]).toEqual([0, 0]);
  now.mockRestore();
});
