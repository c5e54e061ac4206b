import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { type GameServer, startGameServer } from '../../../sandbox/server';
import { fewFiles } from '../../../testing/fewFiles';
import { until } from '../../../testing/until';

/** Message types of two login requests: of a module that loads first, and of a deferred one. */
const TIGERS = 2750;
const DRAGONS = 5751;

const fail = () => {
  throw new Error('planted');
};

/** `signs_json` stands for the pictures of entrances in the city. Row 2 of `more.bz` must not replace the first one. */
const files: Record<string, object> = {
  'default.res.json': {
    files: { config_bz: ['bin', 'config.bz'], more_bz: ['bin', 'more.bz'], signs_json: ['json', 'signs.json'] },
    groups: { preloadHome: ['signs_json'] },
  },
  'signs.json': {},
  'default.thm.json': {},
  'more.thm.json': {},
  'config.bz': { tips_base: { 1: { desc: 'tiger' }, 2: { desc: 'kept' } } },
  'more.bz': { tips_base: { 2: { desc: 'dropped' }, 3: { desc: 'dragon' } } },
};

let server: GameServer;
let frames: ReturnType<typeof setInterval>;

beforeEach(async () => {
  vi.useRealTimers();
  vi.resetModules();
  vi.stubGlobal('WebSocket', WebSocket);
  for (const name of ['log', 'warn', 'error', 'debug'] as const) vi.spyOn(console, name).mockImplementation(() => {});
  server = await startGameServer(0, {}, '127.0.0.1');
});

afterEach(async () => {
  clearInterval(frames);
  await server.close();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** Logs in for the first time. Returns what happened until the scene and the deferred module are ready. */
async function enter(isNewRole: boolean): Promise<string[]> {
  const [{ clock, resources, stage }, { LoginUtil }, { usePlatform }, { DebugPlatform }] = await Promise.all([
    import('../../engine'),
    import('../../start/LoginUtil'),
    import('../../start/platform'),
    import('../../start/platforms/DebugPlatform'),
  ]);
  const [{ App }, { BaseProxy }, { BaseModel }, { GameEvent }, { GameMain }] = await Promise.all([
    import('../App'),
    import('../BaseProxy'),
    import('../base'),
    import('../EventMgr'),
    import('./GameMain'),
  ]);
  const events: string[] = [];
  class Beasts extends BaseProxy {
    tigers = this.loginRequest(TIGERS, () => void events.push('tigers'));
    dragons = this.loginRequest(DRAGONS, () => void events.push(App.UserData.find('dragons') ? 'dragons' : 'no model'));
  }
  const logTexts = ({ tips_base = {} }) =>
    events.push(
      Object.values<{ desc: string }>(tips_base)
        .map(({ desc }) => desc)
        .join(),
    );
  const { bytes, picture } = fewFiles(files);
  let failsOnce = true;
  resources.fetcher = {
    async bytes(url) {
      if (!failsOnce || !url.endsWith('signs.json')) return bytes(url);
      failsOnce = false;
      throw new Error('no connection');
    },
    picture,
  };
  vi.spyOn(LoginUtil, 'recordData').mockImplementation(() => {});
  vi.spyOn(GameMain.prototype, 'isNewRole', 'get').mockReturnValue(isNewRole);
  LoginUtil.gameCfg = { resURL: 'http://host/', channel: '1' } as typeof LoginUtil.gameCfg;
  const lastServer = { id: 1, ad: `127.0.0.1:${server.port}`, ne: '', label: '' };
  LoginUtil.accountData = { uid: 'u', token: 't', lastServer, reconnectMax: 3 } as typeof LoginUtil.accountData;
  LoginUtil.LoginUI = {
    isEntering: true,
    showProgress() {},
    removeFromParent() {},
  } as unknown as typeof LoginUtil.LoginUI;
  usePlatform(new DebugPlatform());
  frames = setInterval(() => clock.advance(16), 1);
  App.EventMgr.on(GameEvent.SCENE_READY, () =>
    events.push(resources.isLoaded('signs_json') ? 'scene, signs' : 'scene'),
  );
  const first = {
    configs: { Tigers: { initConfig: logTexts } },
    loginRequests: { [TIGERS]: () => Beasts.inst().tigers() },
  };
  const deferred = {
    configs: { Broken: { initConfig: fail }, Dragons: { initConfig: logTexts } },
    models: {
      broken: class extends BaseModel {
        list = fail();
      },
      dragons: class extends BaseModel {},
    },
    loginRequests: { [DRAGONS]: () => Beasts.inst().dragons() },
  };
  new GameMain([first], [], { more: { dragons: async () => deferred } });
  const message = LoginUtil.showError('an update');
  await until(() => events.length === 5);
  // The city must open below a message that the player has not read yet.
  expect(stage.children.at(-1)).toBe(message);
  App.Socket.close();
  return events;
}

const FIRST = 'tiger,kept';
const ALL = 'tiger,kept,dragon';

test("a new player's city opens before activities and modes, which then load their data", async () => {
  expect(await enter(true)).toEqual([FIRST, 'tigers', 'scene', ALL, 'dragons']);
});

test("a returning player's city opens with activities and modes, even if downloads fail at first", async () => {
  const wait = setTimeout;
  vi.stubGlobal('setTimeout', (act: () => void, ms = 0) => wait(act, ms / 20));
  expect(await enter(false)).toEqual([FIRST, ALL, 'tigers', 'dragons', 'scene, signs']);
});
