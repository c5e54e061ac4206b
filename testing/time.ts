import { vi } from 'vitest';
import { clock } from '../src/engine/clock';
import { host } from '../src/engine/host/host';

/**
 * Time stands still in tests: clock, dates and timers move together, by `clock.advance` alone. What waits for a real
 * connection says `vi.useRealTimers()`.
 */
const BEGIN = new Date(2026, 4, 20, 10);
const TIMERS = ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] as const;

vi.useFakeTimers({ toFake: [...TIMERS], now: BEGIN });
// The clock begins at a whole number: with fractions, what is due at the end of a minute misses its frame now and then.
host.now = () => 0;
const start = -clock.now;
host.now = () => start;
clock.onTick(ms => vi.isFakeTimers() && vi.advanceTimersByTime(ms));
