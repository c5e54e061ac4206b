import { GameData, type Tables } from '../../core/GameData';

interface OptionRow {
  channelid: number | string;
  subtype: number;
  /** The subscription's number on the server, and its template at the host. */
  id: number;
  moduleid: string;
}

const NOT_SET = '未配置';

export class SubscribeConfig {
  static init: Record<string, { value: string }> = {};
  static subtype: Record<string, { typeid: number; system: string }> = {};
  static suboption: Record<string, OptionRow> = {};

  static initConfig(tables: Tables): void {
    SubscribeConfig.init = (tables['subscribe_init'] ?? {}) as typeof SubscribeConfig.init;
    SubscribeConfig.subtype = (tables['subscribe_subtype'] ?? {}) as typeof SubscribeConfig.subtype;
    SubscribeConfig.suboption = (tables['subscribe_suboption'] ?? {}) as typeof SubscribeConfig.suboption;
  }

  static setting(key: string): string {
    return SubscribeConfig.init[key]?.value ?? NOT_SET;
  }

  /** What this channel can remind players of. */
  static getTotalTake(type: number): OptionRow | undefined {
    return Object.values(SubscribeConfig.suboption).find(
      ({ channelid, subtype }) => String(channelid) === GameData.gameCfg.channel && subtype === type,
    );
  }

  static pictureOf(type: number): string {
    return Object.values(SubscribeConfig.subtype).find(({ typeid }) => typeid === type)?.system ?? '';
  }
}
