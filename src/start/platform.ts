import { page } from './page';
import type { PlatformAdapter } from './platforms/PlatformAdapter';

/** The client's one way to its host, for the whole run; the host finds it on the page. */
export let platform: PlatformAdapter;

export function usePlatform(adapter: PlatformAdapter): void {
  platform = adapter;
  page.platform = adapter;
}
