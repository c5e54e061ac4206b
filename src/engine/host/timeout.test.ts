import { expect, test, vi } from 'vitest';
import { sleep } from '../../../testing/sleep';
import { startTimeout, withTimeout } from './timeout';

test('a timeout does not count time in which the page stood still', () => {
  const late = vi.fn();
  startTimeout(5000, late);
  vi.advanceTimersByTime(2500);
  sleep(60_000);
  vi.advanceTimersByTime(2250);
  expect(late).not.toHaveBeenCalled();
  vi.advanceTimersByTime(250);
  expect(late).toHaveBeenCalledOnce();
  vi.advanceTimersByTime(10_000);
  expect(late).toHaveBeenCalledOnce();
});

test('a timeout ends even if the page is always slow', () => {
  const late = vi.fn();
  startTimeout(5000, late);
  for (let step = 0; step < 20; step++) {
    sleep(1000);
    vi.advanceTimersByTime(250);
  }
  expect(late).toHaveBeenCalledOnce();
});

test('a result in time ends the timeout', async () => {
  await expect(withTimeout(Promise.resolve(1), 5000)).resolves.toBe(1);
  expect(vi.getTimerCount()).toBe(0);
});
