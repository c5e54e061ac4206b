import { page } from './page';
import type { PlatformAdapter } from './platforms/PlatformAdapter';

export { Feature } from './platforms/features';

/** The adapter between the client and its host. The host page can access it as `platform`. */
export let platform: PlatformAdapter;

export function usePlatform(adapter: PlatformAdapter): void {
  platform = adapter;
  page.platform = adapter;
}
