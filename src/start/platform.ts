import { page } from './page';
import type { PlatformAdapter } from './platforms/PlatformAdapter';

/** The adapter between the client and its host, for the whole run. The host finds it on the page. */
export let platform: PlatformAdapter;

export function usePlatform(adapter: PlatformAdapter): void {
  platform = adapter;
  page.platform = adapter;
}
