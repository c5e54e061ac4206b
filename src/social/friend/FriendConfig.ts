import { type SettingName, withTables } from '../../core/GameData';
import { pairs } from '../../core/kv';

/** Settings of the friends. */
export class FriendConfig extends withTables({ base: 'social_init' }) {
  static getInitVale(key: SettingName<'social_init'>): string {
    return String(FriendConfig.base[key]?.value ?? '');
  }

  /** Id of the item that friends give each other. */
  static get gift(): number {
    return pairs(FriendConfig.getInitVale('sendPowerOnce'))[0]?.k ?? 0;
  }
}
