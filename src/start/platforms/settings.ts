/// <reference types="vite/client" />

/**
 * What single channels need beside `settings`: addresses and keys that their publishers give. The values here serve the
 * stand-in servers; an address without a host is one of the account server's.
 */
export const channels = {
  /** Says whether the web portals' shop is open. */
  packageService: import.meta.env?.VITE_PACKAGE_URL ?? '',
  /** Reads what players of one partner write, who knows the game by other numbers on iOS. */
  chatCheck: {
    service: import.meta.env?.VITE_CHAT_CHECK_URL ?? '',
    product: import.meta.env?.VITE_CHAT_CHECK_PRODUCT ?? 'sandbox',
    game: import.meta.env?.VITE_CHAT_CHECK_GAME ?? '1',
    gameOnIos: import.meta.env?.VITE_CHAT_CHECK_GAME_IOS ?? '2',
  },
  /** Where players of the traditional-Chinese iOS edition pay: key and first block are of 32 and 16 characters. */
  deposit: {
    page: import.meta.env?.VITE_DEPOSIT_URL ?? '/deposit',
    servicePage: import.meta.env?.VITE_DEPOSIT_SERVICE_URL ?? '/service',
    key: import.meta.env?.VITE_DEPOSIT_KEY ?? 'sandbox-deposit-key-of-32-chars!',
    start: import.meta.env?.VITE_DEPOSIT_IV ?? 'sandbox-16-chars',
  },
  /** The publisher's web kit. A build may have a key of its own. */
  publisher: {
    payKey: import.meta.env?.VITE_PUBLISHER_PAY_KEY ?? 'sandboxpaykey001',
    fanPage: import.meta.env?.VITE_FAN_PAGE_URL ?? '/fans',
  },
};
