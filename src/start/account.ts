import { flag, list, number, type Reader, record, text } from './read';
import type { Account, AccountData, Partition, Role, SdkData, Server, ServiceInfo } from './types';

/** Whether a channel's login identifies a player: by a number, an account or a token, depending on the channel. */
export const identifiesPlayer = (login: unknown): login is SdkData =>
  ['uid', 'acc', 'tokenid'].some(key => Object(login)[key]);

const server = record<Server>({ id: number, ne: text, label: text, tips: text, ad: text, st: number });

/** Reads a server, or returns `undefined` if it has no id: such a server cannot be entered. */
const readServer: Reader<Server | undefined> = value => {
  const read = server(value);
  return read?.id ? read : undefined;
};

/** Reads the servers of a reply, or returns `undefined` if it is no list. */
export const readServers = list(readServer);

const readRoles = list(record<Role>({ sid: number, name: text, lv: number, createTime: number }));
const readPartitions = list(record<Partition>({ id: number, name: text }));

const account = record<Account>({
  uid: text,
  key: text,
  gsl: value => readServers(value) ?? [],
  newServer: readServer,
  preSid: number,
  pl: value => readPartitions(value) ?? [],
  rl: value => readRoles(value) ?? [],
  createTime: number,
  isFirst: number,
  isWhite: flag,
  serverNullTip: text,
});

/** Reads the account from a reply and adds the fields of the client. Returns `undefined` if it is no account. */
export function readAccount(body: unknown, channel: string): AccountData | undefined {
  const read = account(body);
  return read && { ...read, channel, token: read.key, reconnect: false, reconnectNum: 0, reconnectMax: 3 };
}

export const readService = record<ServiceInfo>({
  gz: text,
  gzNum: text,
  qq: text,
  qqNum: text,
  btnName: text,
  content: text,
});
