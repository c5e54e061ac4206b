import { DebugPlatform } from './DebugPlatform';
import type { PlatformAdapter } from './PlatformAdapter';

type Adapter = new () => PlatformAdapter;

/** These are separate scripts: players load only that of their channel. */
const stores = () => import('./stores');
const partners = () => import('./partners');
const android = () => import('./android');
const ios = () => import('./ios');
const publisher = () => import('./publisher');

/** Adapters by platform code. */
export const ADAPTERS: Record<string, () => Promise<Adapter>> = {
  h5: async () => (await import('./H5Platform')).H5Platform,
  wxgame: async () => (await import('./WxPlatform')).WxPlatform,
  qq: async () => (await import('./QQPlatform')).QQPlatform,
  dovrel: async () => (await partners()).DovrelPlatform,
  tavik: async () => (await partners()).TavikPlatform,
  morvane: async () => (await partners()).MorvanePlatform,
  baidu: async () => (await stores()).BaiduPlatform,
  bilibili: async () => (await stores()).BilibiliPlatform,
  meizu: async () => (await stores()).MeizuPlatform,
  oppo: async () => (await stores()).OppoPlatform,
  uc: async () => (await stores()).UcPlatform,
  vivo: async () => (await stores()).VivoPlatform,
  xiaomi: async () => (await stores()).XiaomiPlatform,
  android: async () => (await android()).AndroidPlatform,
  androidNew: async () => (await android()).AndroidNewPlatform,
  androidTest: async () => (await android()).AndroidPlatformTest,
  androidFanti: async () => (await android()).AndroidFantiPlatform,
  ios: async () => (await ios()).IosPlatform,
  ft_ios: async () => (await ios()).FtIosPlatform,
  ft_h5: async () => (await publisher()).FtH5Platform,
  lumaro_h5: async () => (await publisher()).LumaroH5,
};

/** Returns the adapter of a channel. Unknown codes get the one for browsers. */
export async function adapterOf(code: string): Promise<PlatformAdapter> {
  const Adapter = Object.hasOwn(ADAPTERS, code) ? await ADAPTERS[code]!() : DebugPlatform;
  return new Adapter();
}
