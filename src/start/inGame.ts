/** The player's role, in the words in which channels have it reported. */
export interface RoleInfo {
  role_id: number;
  role_name: string;
  role_level: number;
  server_id: number | undefined;
  server_name: string | undefined;
  has_gold: number;
  vip_level: number;
  role_power: number;
  /** In seconds. */
  create_time: number;
  power: number;
}

/**
 * What the channels' adapters ask of the game. Each module hands in its part (`channel` in its manifest); as long as there
 * is none, the answers are these.
 */
export const inGame = {
  /** Nothing before the first login. */
  role: (): RoleInfo | undefined => undefined,
  /** The server on which the role was made: some channels have one with rules of its own. */
  homeServer: (): number => 0,
  /** All that the role has paid so far. */
  recharged: (): number => 0,
  /** Whether players may pay has changed: what depends on it looks again. */
  rechargeChanged: (): void => {},
  /** What the shop sells, as the channel knows it. */
  productIds: (): string[] => [],
  /** Figures of the line-up that stands in the field, soldiers included. */
  fieldModels: (): string[] => [],
  /** The channel knows the player's real name. */
  realNameKnown: (): void => {},
  toast: (_text: string, _markup?: boolean): void => {},
  /** Lifts the veil that keeps the player from tapping while an order is made. */
  closeLoading: (): void => {},
  isOpen: (_view: number): boolean => false,
};

export type InGame = typeof inGame;
