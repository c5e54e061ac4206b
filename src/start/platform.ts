import type { PlatformAdapter } from './platforms/PlatformAdapter';

/** The client's one way to its host, for the whole run. */
export let platform: PlatformAdapter;

export function usePlatform(adapter: PlatformAdapter): void {
  platform = adapter;
}
