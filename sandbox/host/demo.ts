import type { HostPage } from '../../src/start/page';
import { openPayment } from './pay';

/** What a channel's page would say: its settings, and who plays. Here the address says it, and everybody may log in. */
const page = globalThis as unknown as HostPage;
const query = new URLSearchParams(location.search);

/** The stand-in listens on the port after the page's. */
const standIn = `${location.protocol}//${location.hostname}:${Number(location.port) + 1}`;

page._gameCfg_ = {
  platform: query.get('platform') ?? 'debug',
  gameId: 'sandbox',
  channel: query.get('channel') ?? '1',
  version: '1.0.0',
  uuid: '',
  resURL: new URL('./', location.href).href,
  accURL: import.meta.env.VITE_ACCOUNT_URL ?? standIn,
  accURLBak: '',
  loginURI: '/login',
  serverGroupURI: '/servers',
  noticeURI: '/notice',
  createOrderURI: '/order',
  noticeId: '1',
  repRes: '',
};

/** The channel takes a moment to log in. */
page.sdkLogin = () => {
  page.loginData = undefined;
  setTimeout(() => {
    page.loginData = { uid: 'sandbox', timestamp: Date.now(), acc: query.get('account') ?? 'old' };
  }, 300);
};
page.sdkLogin();

page.sdkPay = (order, details) => openPayment(page._gameCfg_!.accURL, order, details);
