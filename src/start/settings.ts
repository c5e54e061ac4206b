/// <reference types="vite/client" />

declare global {
  interface ImportMetaEnv {
    [setting: `VITE_${string}`]: string | undefined;
  }
}

/** What sets one build apart from the others of its channel. An adapter adds its own fields. */
export interface Build {
  /** The agreement does not open by itself. */
  quietAgreement?: boolean;
  /** The channel hears of each press of the login button. */
  reportsEnterServer?: boolean;
}

/**
 * What belongs to one build: keys, tokens, addresses. The build's environment gives them (`VITE_…`), each by its whole name:
 * else all that is called so would come into players' scripts. The values here serve the stand-in servers of this repository.
 */
export const settings = {
  /** Testers' tools where there is no channel: for all who play this build. Else a page asks for them (`testers`). */
  testersTools: Boolean(import.meta.env?.VITE_TESTERS_TOOLS),
  /** Enciphers requests to the account server; only its first 16 bytes count. */
  accountKey: import.meta.env?.VITE_ACCOUNT_KEY ?? 'sandbox-account-key-001',
  /** Attribution tokens, six characters each. */
  rechargeToken: import.meta.env?.VITE_TOKEN_RECHARGE ?? 'sbcash',
  level14Token: import.meta.env?.VITE_TOKEN_LEVEL_14 ?? 'sblv14',
  roleCreatedToken: import.meta.env?.VITE_TOKEN_ROLE_CREATED ?? 'sbrole',
  /** For the first ranks of nobility. */
  vipTokens: [import.meta.env?.VITE_TOKEN_VIP_1 ?? 'f4zkpn', import.meta.env?.VITE_TOKEN_VIP_2 ?? 'u5fhtx'],
  /** For who leaves these stages of the campaign behind. */
  stageTokens: {
    10: import.meta.env?.VITE_TOKEN_STAGE_10 ?? 'sbst10',
    20: import.meta.env?.VITE_TOKEN_STAGE_20 ?? 'sbst20',
  } as Record<number, string>,
  /** For who gets to these steps of the tutorial. */
  guideTokens: {
    2: import.meta.env?.VITE_TOKEN_GUIDE_2 ?? 'sbgd02',
    17: import.meta.env?.VITE_TOKEN_GUIDE_17 ?? 'sbgd17',
  } as Record<number, string>,
  /** For who has bought the privilege of sweeps. */
  privilegeToken: import.meta.env?.VITE_TOKEN_PRIVILEGE ?? 'y3pfzc',
  /** For purchases that count towards the reward of a daily pack. */
  dailyGiftToken: import.meta.env?.VITE_TOKEN_DAILY_GIFT ?? 'o4bthy',
  /** For ten draws of a jackpot's general, and for many spins in the precious treasure hunt. */
  jackpotToken: import.meta.env?.VITE_TOKEN_JACKPOT ?? 'g2ycza',
  treasureToken: import.meta.env?.VITE_TOKEN_TREASURE ?? 'i6rpwa',
  /** For who has bought the fund that pays for levels. */
  fundToken: import.meta.env?.VITE_TOKEN_FUND ?? 't6wbja',
  /** For who takes a reward for signing in day after day. */
  signInToken: import.meta.env?.VITE_TOKEN_SIGN_IN ?? 'q3evjn',
  /** For products that were paid and delivered: `VITE_TOKENS_PRODUCTS='{"r101":"abcdef"}'`. */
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
    ...JSON.parse(import.meta.env?.VITE_TOKENS_PRODUCTS ?? '{}'),
  } as Record<string, string>,
  /** By `gameId`: `VITE_BUILDS='{"1001":{"quietAgreement":true}}'`. */
  builds: JSON.parse(import.meta.env?.VITE_BUILDS ?? '{}') as Record<string, Build>,
};

export const buildOf = (gameId: string): Build => settings.builds[gameId] ?? {};
