import type { AccountData, Role, Server } from './types';

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isServer = (value: unknown): value is Server => isRecord(value) && value['id'] !== undefined;

const records = <T>(value: unknown): T[] => (Array.isArray(value) ? value.filter(isRecord) : []) as T[];

/** The servers of a reply, or nothing where it is no list. */
export const readServers = (body: unknown): Server[] | undefined =>
  Array.isArray(body) ? body.filter(isServer) : undefined;

/** The account as the server tells it, with lists where lists belong; nothing where it is no account. */
export function readAccount(body: unknown, channel: string): AccountData | undefined {
  if (!isRecord(body)) return undefined;
  const account = body as unknown as AccountData;
  return {
    ...account,
    gsl: readServers(account.gsl) ?? [],
    newServer: isServer(account.newServer) ? account.newServer : undefined,
    pl: records(account.pl),
    rl: records<Role>(account.rl),
    channel,
    token: account.key,
    reconnect: false,
    reconnectNum: 0,
    reconnectMax: 3,
  };
}
