import { vi } from 'vitest';
import { clock } from '../src/engine/clock';
import { host } from '../src/engine/host/host';

// In tests, time stands still. `clock.advance` moves clock, dates and timers together. Tests with a real connection
// call `vi.useRealTimers()`.

// Otherwise the timers of the previous test file would keep its whole game in memory.
vi.clearAllTimers();
const BEGIN = new Date(2026, 4, 20, 10);
const TIMERS = ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] as const;

vi.useFakeTimers({ toFake: [...TIMERS], now: BEGIN });
// Stops `host.now` at the moment when `clock` was created, so that `clock.now` begins at exactly 0. With fractions of a
// millisecond, some timers would miss their frame.
host.now = () => 0;
const start = -clock.now;
host.now = () => start;
clock.onTick(ms => vi.isFakeTimers() && vi.advanceTimersByTime(ms));
