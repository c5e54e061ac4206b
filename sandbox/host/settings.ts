import type { GameCfg } from '../../src/start/types';

/** Settings that pages and apps share when they use the mock servers. */
export const settings: Omit<GameCfg, 'platform' | 'resURL' | 'accURL'> = {
  gameId: 'sandbox',
  channel: '1',
  version: '1.0.0',
  uuid: '',
  accURLBak: '',
  loginURI: '/login',
  serverGroupURI: '/servers',
  noticeURI: '/notice',
  createOrderURI: '/order',
  noticeId: '1',
  repRes: '',
  sid: '',
  versionCode: 20,
  bgdt: 'dl_bg_dqdt.jpg',
  bgrw: 'dl_bg_dqrw.png',
};
