/** The player's role, with the field names that channels expect. */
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
 * Functions of the game that channel adapters call. Modules provide them through `channel` in their manifests; until
 * then, these defaults apply.
 */
export const inGame = {
  /** Returns `undefined` before the first login. */
  role: (): RoleInfo | undefined => undefined,
  /** Returns the id of the server on which the role was created: some channels have special rules for one server. */
  homeServer: (): number => 0,
  /** Returns the total that the role has paid so far. */
  recharged: (): number => 0,
  /** Called when payments have been switched on or off, so that screens can update. */
  rechargeChanged: (): void => {},
  /** Returns the ids of all products in the shop, as the channel knows them. */
  productIds: (): string[] => [],
  /** Returns the names of the figures on the idle battlefield: the line-up and its soldiers. */
  fieldModels: (): string[] => [],
  /** Called when the channel has verified the player's real name. */
  realNameKnown: (): void => {},
  toast: (_text: string, _markup?: boolean): void => {},
  /** Removes the loading overlay that blocks taps while an order is created. */
  closeLoading: (): void => {},
  isOpen: (_view: number): boolean => false,
};

export type InGame = typeof inGame;
