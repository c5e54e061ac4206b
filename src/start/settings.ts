/// <reference types="vite/client" />

/**
 * What belongs to one build: keys, tokens, addresses. The build's environment gives them (`VITE_…`); the values here serve
 * the stand-in servers of this repository.
 */
const env: Record<string, string | undefined> = import.meta.env ?? {};

const list = (text = ''): string[] => text.split(',').filter(Boolean);

export const settings = {
  /** Enciphers requests to the account server; only its first 16 bytes count. */
  accountKey: env['VITE_ACCOUNT_KEY'] ?? 'sandbox-account-key-001',
  /** Attribution tokens, six characters each. */
  rechargeToken: env['VITE_TOKEN_RECHARGE'] ?? 'sbcash',
  level14Token: env['VITE_TOKEN_LEVEL_14'] ?? 'sblv14',
  roleCreatedToken: env['VITE_TOKEN_ROLE_CREATED'] ?? 'sbrole',
  /** For the first ranks of nobility. */
  vipTokens: [env['VITE_TOKEN_VIP_1'] ?? 'f4zkpn', env['VITE_TOKEN_VIP_2'] ?? 'u5fhtx'],
  /** Builds that do not open the agreement by themselves, and those that report each login to their channel. */
  noAutoAgreementGameIds: list(env['VITE_NO_AUTO_AGREEMENT']),
  enterServerReportGameIds: list(env['VITE_REPORT_ENTER_SERVER']),
};
