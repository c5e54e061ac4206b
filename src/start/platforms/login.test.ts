import { createCanvas } from '@napi-rs/canvas';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { login_local } from '../../../resource/start/login';
import { openChannel, type SdkBehaviour } from '../../../sandbox/host/kits';
import { clock, type Display, host, resources, stage } from '../../engine';
import { FireEventType } from '../FireEventType';
import { LoginMain } from '../LoginMain';
import { LoginUtil } from '../LoginUtil';
import { page } from '../page';
import { platform } from '../platform';
import { type Build, settings } from '../settings';
import type { Game } from '../types';
import { ADAPTERS } from '.';
import type { AndroidPlatform } from './android';
import { GROUPS } from './H5Platform';

/** The channels that read each option of a build, and the values to try. */
const OPTIONS: Record<keyof Build, [channels: RegExp, ...values: unknown[]]> = {
  quietAgreement: [/./, true],
  reportsEnterServer: [/./, true],
  loginButton: [/^android/, true],
  paysByProduct: [/^android/, true],
  group: [/^h5/, ...Object.keys(GROUPS)],
  sharesNothing: [/^wxgame/, true],
  packageCode: [/^h5/, 'p1'],
  monitorFlag: [/^h5/, 'm1'],
  payKey: [/_h5/, 'k1'],
  paysUnsigned: [/_h5/, true],
  collectsNothing: [/_h5/, true],
};

const FILES: Record<string, object> = {
  'start.res.json': { files: { login_json: ['json', 'login.json'] }, groups: { start: ['login_json'] } },
  'login.json': { login_local },
};
const ACCOUNT = { s: 0, r: { uid: 'u', gsl: [{ id: 3 }], preSid: 3, rl: [{ sid: 3 }] } };
const CHANNEL = ['platform', 'loginData', 'sdkLogin', 'appShell', 'KestraSdk', 'LumaroSdk', 'wx', 'qq', 'qg'];

const FRAME_MS = 50;
/** Shorter than the time after which an error box offers the login again. */
const LONGEST_WAIT_MS = 10_000;

/** The loading screens above the stage: that of the page, and that of the app around it. */
const covers = new Set<string>();
let hasEntered = false;

beforeEach(() => {
  vi.stubGlobal('console', { ...console, log() {}, warn() {} });
  resources.fetcher = {
    bytes: async url =>
      new TextEncoder().encode(JSON.stringify(FILES[url.replace(/^.*\/|\?.*$/g, '')])).buffer as ArrayBuffer,
    picture: () => Promise.reject(new Error('no pictures')),
  };
  // On this device, the player has not accepted the agreement yet.
  vi.spyOn(host, 'getItem').mockReturnValue(null);
  vi.spyOn(host, 'ask').mockResolvedValue(JSON.stringify(ACCOUNT));
});

afterEach(leave);

/** Starts the client on the page of a channel, with a mock of its SDK. */
async function visit(code: string, build: Build = {}, behaviour?: SdkBehaviour): Promise<void> {
  settings.builds['7'] = build;
  Object.assign(page, {
    _gameCfg_: { platform: code, gameId: '7', versionCode: 20, resURL: '/', accURL: 'http://a', loginURI: '/login' },
    setloadtxt: () => covers.add('page'),
    removeLoading: () => covers.delete('page'),
    uncover: () => covers.delete('app'),
    gameStar() {
      hasEntered = true;
    },
  });
  covers.add('page');
  const options = {
    delayMs: 10,
    player: () => ({ uid: 'u', timestamp: 1, acc: 'old' }),
    pay: async () => true,
    showMessage() {},
    waitsForLogin: build.loginButton,
    addCover() {
      covers.add('app');
      return { destroy: () => covers.delete('app') };
    },
    createCanvas: createCanvas as never,
    addButton: () => ({ destroy() {} }),
  };
  openChannel(page, code, options, behaviour);
  const main = new LoginMain();
  await main.initPlatform();
  stage.addChild(main);
}

function leave(): void {
  stage.removeChildren();
  vi.clearAllTimers();
  covers.clear();
  LoginUtil.game = null;
  for (const name of CHANNEL) delete (page as Record<string, unknown>)[name];
}

/**
 * Taps the box of the agreement until it is ticked, then the login button or, if there is none, the middle of the stage.
 * A loading screen above it catches the tap.
 */
function tap(): void {
  if (covers.size) return;
  const { LoginUI: screen } = LoginUtil;
  const buttons = [
    screen?.checkBool ? screen['loginGrp'] : screen?.['protocolGp'].children[0],
    (platform as AndroidPlatform).loginGrp,
  ];
  const target: Display = buttons.find(button => button?.visible && button.stage) ?? stage;
  stage.validateNow();
  const { x, y } = target.localToStage(target.width / 2, target.height / 2);
  stage.touches.simulatePause();
  stage.touches.begin(0, x, y);
  stage.touches.end(0, x, y);
}

/** Taps until the player enters the game. Returns whether this succeeds. */
async function enter(): Promise<boolean> {
  hasEntered = false;
  for (let ms = 0; ms < LONGEST_WAIT_MS && !hasEntered; ms += FRAME_MS) {
    await new Promise(setImmediate);
    clock.advance(FRAME_MS);
    tap();
  }
  return hasEntered;
}

test.each(Object.keys(ADAPTERS))('%s: players reach the game by taps, with each option of a build', async code => {
  const options = Object.entries(OPTIONS).filter(([, [channels]]) => channels.test(code));
  const builds = options.flatMap(([option, [, ...values]]) => values.map(value => ({ [option]: value })));
  for (const build of [{}, ...builds]) {
    await visit(code, build);
    expect([build, await enter()]).toEqual([build, true]);
    leave();
  }
});

test.each(['android', 'androidNew', 'androidTest', 'androidFanti', 'ios', 'ft_ios'])(
  '%s: a tap opens the login again if the player has closed it',
  async code => {
    await visit(code, {}, 'never');
    expect(await enter()).toBe(true);
  },
);

test.each(['android', 'ios', 'meizu'])('%s: players can repeat a start that failed without a network', async code => {
  vi.spyOn(resources, 'addManifest').mockRejectedValueOnce(new Error('planted'));
  await visit(code);
  expect(await enter()).toBe(true);
});

test('if the channel fails to open its login, players can open it again', async () => {
  await visit('vivo');
  await enter();
  LoginUtil.removeLoginUI();
  vi.spyOn(page as Required<typeof page>, 'sdkLogin').mockImplementationOnce(() => {
    throw new Error('planted');
  });
  void LoginUtil.LoginMain!.restart(true);
  expect(await enter()).toBe(true);
});

test.each(['android', 'androidTest'])('%s: players can log in with another account', async code => {
  await visit(code, { loginButton: true });
  await enter();
  LoginUtil.game = {
    relogin: page.gameStar,
    restartLogin(channelRelogin) {
      LoginUtil.removeLoginUI();
      void LoginUtil.LoginMain!.restart(channelRelogin);
    },
  } as Game;
  void platform.fireEvent(FireEventType.LOGOUT);
  expect(await enter()).toBe(true);
});
