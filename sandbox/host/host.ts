import type { HostPage } from '../../src/start/page';

/** The page that a channel would bring: boot configuration, loading screen, channel login, and the loader of the game. */
const page = globalThis as unknown as HostPage & { SANDBOX?: { account: string } };
const query = new URLSearchParams(location.search);
const loading = document.getElementById('loading')!;
const text = loading.querySelector('span')!;

const account =
  import.meta.env.VITE_ACCOUNT_URL ?? `${location.protocol}//${location.hostname}:${Number(location.port) + 1}`;

page._gameCfg_ = {
  platform: query.get('platform') ?? 'debug',
  gameId: 'sandbox',
  channel: query.get('channel') ?? '1',
  version: '1.0.0',
  uuid: '',
  resURL: `${location.origin}/`,
  accURL: account,
  accURLBak: '',
  loginURI: '/login',
  serverGroupURI: '/servers',
  noticeURI: '/notice',
  createOrderURI: '/order',
  noticeId: '1',
  repRes: '',
};

page.setloadtxt = words => {
  text.textContent = words;
};
page.removeLoading = () => loading.classList.add('gone');

/** The channel takes a moment to log in. */
page.sdkLogin = () => {
  setTimeout(() => {
    page.loginData = { uid: 'sandbox', timestamp: Date.now(), acc: query.get('account') ?? 'old' };
  }, 300);
};
page.sdkLogin();

page.gameStar = (progress, done, failed) => {
  progress(0, 100);
  import('../../src/main').then(
    () => {
      progress(100, 100);
      done();
    },
    error => {
      console.error('game script:', error);
      failed();
    },
  );
};

void import('../../src/start/main');
