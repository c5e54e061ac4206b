/// <reference types="vite/client" />

import { flag } from './read';

declare global {
  interface ImportMetaEnv {
    [setting: `VITE_${string}`]: string | undefined;
  }
}

/** Settings that differ between the builds of a channel. Adapters add fields of their own. */
export interface Build {
  /** Whether the agreement does not open automatically. */
  quietAgreement?: boolean;
  /** Whether each press of the login button is reported to the channel. */
  reportsEnterServer?: boolean;
}

/**
 * Keys, tokens and addresses of one build, from environment variables (`VITE_…`). Each is read by its full name,
 * otherwise all variables with this prefix would end up in players' scripts. The defaults fit the mock servers.
 */
export const settings = {
  /** Whether all players of a build without a channel have testers' tools. A page can enable them with `testers`. */
  testersTools: flag(import.meta.env?.VITE_TESTERS_TOOLS),
  /** Key that encrypts requests to the account server; only its first 16 bytes count. */
  accountKey: import.meta.env?.VITE_ACCOUNT_KEY ?? 'sandbox-account-key-001',
  /** Tokens that report certain events to the attribution service. All have six characters. */
  rechargeToken: import.meta.env?.VITE_TOKEN_RECHARGE ?? 'sbcash',
  level14Token: import.meta.env?.VITE_TOKEN_LEVEL_14 ?? 'sblv14',
  roleCreatedToken: import.meta.env?.VITE_TOKEN_ROLE_CREATED ?? 'sbrole',
  /** Tokens for reaching the first VIP levels. */
  vipTokens: [import.meta.env?.VITE_TOKEN_VIP_1 ?? 'f4zkpn', import.meta.env?.VITE_TOKEN_VIP_2 ?? 'u5fhtx'],
  /** Tokens by the campaign stage that the player has passed. */
  stageTokens: {
    10: import.meta.env?.VITE_TOKEN_STAGE_10 ?? 'sbst10',
    20: import.meta.env?.VITE_TOKEN_STAGE_20 ?? 'sbst20',
  } as Record<number, string>,
  /** Tokens by the tutorial step that the player has reached. */
  guideTokens: {
    2: import.meta.env?.VITE_TOKEN_GUIDE_2 ?? 'sbgd02',
    17: import.meta.env?.VITE_TOKEN_GUIDE_17 ?? 'sbgd17',
  } as Record<number, string>,
  /** Token for buying the sweep privilege. */
  privilegeToken: import.meta.env?.VITE_TOKEN_PRIVILEGE ?? 'y3pfzc',
  /** Token for purchases that count towards the reward of a daily pack. */
  dailyGiftToken: import.meta.env?.VITE_TOKEN_DAILY_GIFT ?? 'o4bthy',
  /** Tokens for ten draws of a jackpot's general, and for many spins in the precious treasure hunt. */
  jackpotToken: import.meta.env?.VITE_TOKEN_JACKPOT ?? 'g2ycza',
  treasureToken: import.meta.env?.VITE_TOKEN_TREASURE ?? 'i6rpwa',
  /** Token for buying the fund that pays for levels. */
  fundToken: import.meta.env?.VITE_TOKEN_FUND ?? 't6wbja',
  /** Token for claiming a reward for consecutive sign-ins. */
  signInToken: import.meta.env?.VITE_TOKEN_SIGN_IN ?? 'q3evjn',
  /** Tokens by product that was paid and delivered: `VITE_TOKENS_PRODUCTS='{"r101":"abcdef"}'`. */
  productTokens: {
    r101: 's1jdpe',
    r102: 'b6ktnh',
    r103: 'x1dnke',
    r104: 'v7znqe',
    r105: 'c7ryem',
    r106: 'n4vwuo',
    r107: 'j8cwfy',
    r701: 'k2m4qa',
    r702: 'd9mkws',
    ...JSON.parse(import.meta.env?.VITE_TOKENS_PRODUCTS || '{}'),
  } as Record<string, string>,
  /** Builds by `gameId`: `VITE_BUILDS='{"1001":{"quietAgreement":true}}'`. */
  builds: JSON.parse(import.meta.env?.VITE_BUILDS || '{}') as Record<string, Build>,
};

export const buildOf = (gameId: string): Build => settings.builds[gameId] ?? {};
