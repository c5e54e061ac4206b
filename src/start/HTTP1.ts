import { host } from '../engine';
import { settings } from './settings';
import type { AccountReply, GameCfg } from './types';
import { encrypt } from './xxtea';

type Callback = (reply: AccountReply, params?: unknown) => void;

const MAX_RETRIES = 2;
/** Timeout of a request. It is long, because a busy server replies slowly. */
const TIMEOUT_MS = 30_000;

/** Addresses of the account server. The start script sets them from the boot configuration. */
export const accountServer: Pick<GameCfg, 'accURL' | 'accURLBak' | 'createOrderURI'> = {
  accURL: '',
  accURLBak: '',
  createOrderURI: '',
};

/**
 * One request to the account server. A failed request is retried twice, at the backup address if there is one. The
 * callback always runs exactly once: without a reply, it gets a record with `state: 500`.
 */
export class HTTP1 {
  /** How many attempts have failed. */
  errorNum = 0;

  constructor(readonly domain = accountServer.accURL) {}

  post(url: string, data: string, callback?: Callback, caller?: unknown, params?: unknown): this {
    void this.#run('POST', url, data, callback, caller, params);
    return this;
  }

  get(url: string, callback?: Callback, caller?: unknown, params?: unknown): this {
    void this.#run('GET', url, undefined, callback, caller, params);
    return this;
  }

  async #run(
    method: string,
    url: string,
    body: string | undefined,
    callback?: Callback,
    caller?: unknown,
    params?: unknown,
  ) {
    const reply = await this.#request(method, /https?:\/\//.test(url) ? url : this.domain + url, body);
    callback?.call(caller, reply, params);
  }

  async #request(method: string, originalUrl: string, body?: string): Promise<AccountReply> {
    let url = originalUrl;
    for (;;) {
      try {
        return read(await host.ask(url, { method, body, timeoutMs: TIMEOUT_MS }));
      } catch (error) {
        if (++this.errorNum > MAX_RETRIES || (isTimeout(error) && !canRetryAfterTimeout(originalUrl)))
          return { state: 500, msg: String(error) } as AccountReply;
        const { accURL, accURLBak } = accountServer;
        url = accURLBak ? originalUrl.replace(accURL, accURLBak) : originalUrl;
        console.log('Http1 try again ', url);
      }
    }
  }

  encrypParams(record: Record<string, unknown>): string {
    const text = Object.entries(record)
      .map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`)
      .join('&');
    const bytes = encrypt(text, settings.accountKey) ?? new Uint8Array();
    return `p=${encodeURIComponent(btoa(String.fromCharCode(...bytes)))}`;
  }
}

const isTimeout = (error: unknown): boolean => error instanceof Error && error.name === 'TimeoutError';

/**
 * Whether to retry after a timeout: only at a backup address, because the first server may be overloaded, and never for
 * orders, because the order may have been created.
 */
function canRetryAfterTimeout(url: string): boolean {
  const { accURLBak, createOrderURI } = accountServer;
  return Boolean(accURLBak) && !(createOrderURI && url.endsWith(createOrderURI));
}

/** Parses a reply. An empty or invalid one becomes an error record, so that the caller notices. */
function read(text: string): AccountReply {
  if (!text) console.log('Http1 response null');
  try {
    const reply = JSON.parse(text);
    if (reply !== null && typeof reply === 'object') return reply;
  } catch {
    // The error record below covers this case too.
  }
  return { state: 500, msg: 'no reply' } as AccountReply;
}
