import { env } from '../settings';

/**
 * What single channels need beside `settings`: addresses and keys that their publishers give. The values here serve the
 * stand-in servers; an address without a host is one of the account server's.
 */
export const channels = {
  /** Says whether the web portals' shop is open. */
  packageService: env['VITE_PACKAGE_URL'] ?? '',
  /** Reads what players of one partner write, who knows the game by other numbers on iOS. */
  chatCheck: {
    service: env['VITE_CHAT_CHECK_URL'] ?? '',
    product: env['VITE_CHAT_CHECK_PRODUCT'] ?? 'sandbox',
    game: env['VITE_CHAT_CHECK_GAME'] ?? '1',
    gameOnIos: env['VITE_CHAT_CHECK_GAME_IOS'] ?? '2',
  },
  /** Where players of the traditional-Chinese iOS edition pay: key and first block are of 32 and 16 characters. */
  deposit: {
    page: env['VITE_DEPOSIT_URL'] ?? '/deposit',
    servicePage: env['VITE_DEPOSIT_SERVICE_URL'] ?? '/service',
    key: env['VITE_DEPOSIT_KEY'] ?? 'sandbox-deposit-key-of-32-chars!',
    start: env['VITE_DEPOSIT_IV'] ?? 'sandbox-16-chars',
  },
  /** The publisher's web kit. A build may have a key of its own. */
  publisher: {
    payKey: env['VITE_PUBLISHER_PAY_KEY'] ?? 'sandboxpaykey001',
    fanPage: env['VITE_FAN_PAGE_URL'] ?? '/fans',
  },
};
