import { vi } from 'vitest';
import { host } from '../src/engine/host/host';

/** Lets the page stand still, as when the player looks at another app: time passes, but no timer and no frame runs. */
export function sleep(ms: number): void {
  const wokeAt = host.now() + ms;
  host.now = () => wokeAt;
  vi.setSystemTime(Date.now() + ms);
}
