/** What the host page says of this build; the client only reads it, but for an empty `uuid`. */
export interface GameCfg {
  platform: string;
  gameId: string;
  channel: string;
  channelCode?: string;
  version: string;
  versionCode?: number;
  uuid: string;
  /** Base address of all resources, ending in "/". */
  resURL: string;
  /** The account server, and where a repeated request goes. */
  accURL: string;
  accURLBak?: string;
  loginURI: string;
  serverGroupURI: string;
  noticeURI: string;
  createOrderURI: string;
  noticeId: string | number;
  /** The overlay set of resources. */
  repRes?: string;
  sid?: string;
  bgdt?: string;
  bgrw?: string;
}

/** The channel's login result. */
export interface SdkData {
  uid: string;
  timestamp: string | number;
  acc?: string;
  pwd?: string;
  tokenid?: string;
  uname?: string;
}

export interface Server {
  id: number;
  ne: string;
  /** Holds "4" for a new server, "3" for one under maintenance. */
  label: string;
  /** What a server under maintenance says. */
  tips?: string;
  /** Socket address. */
  ad: string;
}

export interface Role {
  /** Id of its server. */
  sid: number;
  name: string;
  lv: number;
  createTime: number;
}

export interface AccountData {
  uid: string;
  key: string;
  gsl: Server[];
  newServer?: Server;
  preSid?: number;
  pl: { id: number; name: string }[];
  rl: Role[];
  createTime: number;
  isFirst: number;
  isWhite: boolean;
  serverNullTip: string;
  channel: string;
  token: string;
  /** While a silent login after a lost connection runs. */
  reconnect: boolean;
  reconnectNum: number;
  reconnectMax: number;
  lastServer?: Server;
}

export interface AccountReply<T = any> {
  s?: number;
  r?: T;
  /** 500 where the server could not be reached. */
  state?: number;
}

/** What the start script asks of the game once that has loaded. */
export interface Game {
  relogin(): void;
  restartLogin(channelRelogin?: boolean): void;
  /** Whether the player's role was just created. */
  readonly isNewRole: boolean;
  /** Leaves room above the views on tall screens. */
  reserveTop(pixels: number): void;
  /** The layer over everything else. */
  readonly tipsLayer: import('../engine/group').Group | undefined;
}
