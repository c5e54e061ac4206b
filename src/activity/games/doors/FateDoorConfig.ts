import { GameData, type RowOf } from '../../../core/GameData';
import { type KV, pairs } from '../../../core/kv';

type Floor = RowOf<'door_information'>;

/** Tickets, floors and tasks of the activity's version. */
export class FateDoorConfig {
  static getManage(version: number): RowOf<'door_manage'> | undefined {
    return GameData.config.door_manage?.[version];
  }

  /** Returns the price of entering the tower, from a text like "30401;1". */
  static ticket(version: number): KV {
    const [k = 0, v = 0] = (FateDoorConfig.getManage(version)?.frequency ?? '').split(';').map(Number);
    return { k, v };
  }

  /** Returns the item that some floors require in addition, and its price, from a text like "30402,1:50". */
  static pass(version: number): { id: number; price: KV } {
    const [id, price] = (FateDoorConfig.getManage(version)?.price ?? '').split(',');
    return { id: Number(id), price: pairs(price)[0] ?? { k: 0, v: 0 } };
  }

  static getFloorsData(version: number): Floor[] {
    return Object.values(GameData.config.door_information ?? {}).filter(({ ver }) => ver === version);
  }

  static getFloor(version: number, layer: number): Floor | undefined {
    return FateDoorConfig.getFloorsData(version).find(floor => floor.layer === layer);
  }

  static getMission(): Record<string, RowOf<'door_mission'>> {
    return GameData.config.door_mission ?? {};
  }
}
