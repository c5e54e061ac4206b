import { inGame } from '../inGame';
import { LoginUtil } from '../LoginUtil';
import type { Kit } from '../page';
import { special } from './PlatformAdapter';

/** How adapters speak with what a channel provides: anything of it may be missing, fail, or answer nonsense. */

export const offers = (kit: Kit | undefined, operation: string): boolean => typeof kit?.[operation] === 'function';

/** Calls an operation and answers what that comes to; it fails where there is none. */
async function call(kit: Kit | undefined, operation: string, ...args: unknown[]): Promise<unknown> {
  if (!offers(kit, operation)) throw new Error('the channel does not have it');
  return await kit![operation]!(...args);
}

const note = (operation: string) => (error: unknown) => console.warn(`${operation}:`, String(error));

/** Tells a kit something; nothing comes back where it did not take it. */
export const tell = (kit: Kit | undefined, operation: string, ...args: unknown[]): Promise<unknown> =>
  call(kit, operation, ...args).catch(note(operation));

/** Asks a kit that answers by a callback, behind all else it is given. Its first answer counts; nothing is one that did not take it. */
export const ask = (kit: Kit | undefined, operation: string, ...args: unknown[]): Promise<unknown> =>
  new Promise(resolve => {
    const answered = (answer: unknown) => resolve(answer ?? null);
    call(kit, operation, ...args, answered).catch(error => {
      note(operation)(error);
      resolve(undefined);
    });
  });

/** Waits for the answer that counts, whatever else a kit says before it and after. */
export const hear = (
  kit: Kit | undefined,
  operation: string,
  args: unknown[],
  counts: (answer: unknown) => boolean,
): Promise<void> =>
  new Promise(resolve => {
    void tell(kit, operation, ...args, (answer: unknown) => {
      if (counts(answer)) resolve();
    });
  });

/** What an answer holds at the end of a path; nothing where the path ends before. */
export const inside = (answer: unknown, ...path: string[]): unknown =>
  path.reduce((at, step) => (Object(at) as Record<string, unknown>)[step], answer);

/** Hands an order to the channel. One that is not taken the player may send once more. */
export function handOver(take: () => boolean, again = true): void {
  if (take()) return;
  if (again) LoginUtil.showError(LoginUtil.tr(51), () => handOver(take, false), false);
  else LoginUtil.showError(LoginUtil.tr(30));
}

/** An operation of the game, with the object that it belongs to. */
export type Callback = (...args: any[]) => void;

/** Prices go out in whole cents; one that is left open is none. */
export const cents = (price: unknown): number => Math.round(Number(price) * 100) || 0;

/** Some servers have rules of their own: whether the role was made on this one. */
export const comesFrom = (server: unknown): boolean =>
  `${server ?? ''}` !== '' && `${server}` === `${inGame.homeServer()}`;

/** A record of texts only. */
export const texts = (record: Record<string, unknown>): Record<string, string> =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, String(value ?? '')]));

/** A form whose values may hold any sign. */
export const form = (fields: Record<string, unknown>): string =>
  Object.entries(fields)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value ?? ''))}`)
    .join('&');

/** Puts a channel's loading pictures behind the start screens, and ends when they stand there or cannot be had. */
export async function wearPictures(landscape = 'dl_bg_dqdt.jpg', figure = 'dl_bg_dqrw.png'): Promise<void> {
  const address = (file: string) => `${special(file)}?v=${LoginUtil.gameCfg.version}`;
  await LoginUtil.LoginMain?.backdrop.wear(address(landscape), address(figure));
}
