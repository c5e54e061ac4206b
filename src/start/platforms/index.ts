import { DebugPlatform } from './DebugPlatform';
import type { PlatformAdapter } from './PlatformAdapter';

/**
 * Adapters by platform code, each in a script of its own, so that players load their channel's only:
 * `h5: async () => (await import('./H5Platform')).H5Platform`.
 */
export const ADAPTERS: Record<string, () => Promise<new () => PlatformAdapter>> = {};

/** The adapter of a channel; every code without one of its own gets that for browsers. */
export async function adapterOf(code: string): Promise<PlatformAdapter> {
  const Adapter = Object.hasOwn(ADAPTERS, code) ? await ADAPTERS[code]!() : DebugPlatform;
  return new Adapter();
}
