/** What the host page says of this build; the client only reads it, but for an empty `uuid`. */
export interface GameCfg {
  platform: string;
  gameId: string;
  channel: string;
  channelCode?: string;
  version: string;
  versionCode?: number;
  uuid: string;
  /** Base address of all resources, ending in "/". A page that says nothing gets the one of its build. */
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
  /** Testers' tools, where there is no channel. */
  testers?: boolean;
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
  /** "true" for a guest, who has to bind an account before he may pay. */
  isVisitor?: string;
}

export interface Server {
  id: number;
  ne: string;
  /** Holds "4" for a new server, "3" for one under maintenance. */
  label: string;
  /** What a server under maintenance says. */
  tips: string;
  /** Socket address. */
  ad: string;
  /** When it opened; some channels ask for it. */
  st: number;
}

export interface Partition {
  id: number;
  name: string;
}

export interface Role {
  /** Id of its server. */
  sid: number;
  name: string;
  lv: number;
  createTime: number;
}

/** What the account server tells of an account. */
export interface Account {
  uid: string;
  key: string;
  gsl: Server[];
  newServer: Server | undefined;
  /** The server last played on; 0 for none. */
  preSid: number;
  pl: Partition[];
  rl: Role[];
  createTime: number;
  isFirst: number;
  isWhite: boolean;
  serverNullTip: string;
}

export interface AccountData extends Account {
  channel: string;
  token: string;
  /** While a silent login after a lost connection runs. */
  reconnect: boolean;
  reconnectNum: number;
  reconnectMax: number;
  lastServer?: Server | undefined;
}

/** How to reach the people behind the game; any of it may be empty. */
export interface ServiceInfo {
  gz: string;
  gzNum: string;
  qq: string;
  qqNum: string;
  btnName: string;
  content: string;
}

/** An answer of the account server. Its body is whatever came: `read.ts` brings it to a type. */
export interface AccountReply {
  s?: number;
  r?: unknown;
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
  readonly tipsLayer: import('../engine/display/group').Group | undefined;
}
