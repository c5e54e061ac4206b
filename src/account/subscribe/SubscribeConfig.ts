import { GameData, type SettingName, type Tables, withTables } from '../../core/GameData';

interface OptionRow {
  channelid: number | string;
  subtype: number;
  /** Id of the subscription on the server, and of its template on the host. */
  id: number;
  moduleid: string;
}

const NOT_SET = '未配置';

export class SubscribeConfig extends withTables({ init: 'subscribe_init', subtype: 'subscribe_subtype' }) {
  static suboption: Record<string, OptionRow> = {};

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    SubscribeConfig.suboption = tables['subscribe_suboption'] ?? {};
  }

  static setting(key: SettingName<'subscribe_init'>): string {
    return String(SubscribeConfig.init[key]?.value ?? NOT_SET);
  }

  /** Returns the option for a type of reminder, if this channel has it. */
  static getTotalTake(type: number): OptionRow | undefined {
    return Object.values(SubscribeConfig.suboption).find(
      ({ channelid, subtype }) => String(channelid) === GameData.gameCfg.channel && subtype === type,
    );
  }

  static pictureOf(type: number): string {
    return Object.values(SubscribeConfig.subtype).find(({ typeid }) => typeid === type)?.system ?? '';
  }
}
