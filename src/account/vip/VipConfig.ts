import { type RowOf, withTables } from '../../core/GameData';

type Row = RowOf<'vip_base'>;

/** Columns with privileges, and the ids of their texts. */
const PRIVILEGES = {
  speed2: 3808,
  speed3: 3809,
  shop: 3810,
  daily: 3811,
  toplimit: 3812,
  profit: 3813,
  exchange: 3814,
  hero: 3815,
} as const satisfies Partial<Record<keyof Row, number>>;

type Column = keyof typeof PRIVILEGES;

export interface Privilege {
  /** Column of the table, its value, and the id of its text. */
  k: Column;
  v: number | string;
  trk: number;
  isNew: boolean;
}

export interface VipMission {
  id: string;
  /** Kind of the goal, and the required amount. */
  t: number;
  v: number;
  /** Id of the text, and id of the link. */
  trk: number;
  l: number;
  /** Reward: item and amount. */
  r: { k: string; v: string };
}

/** Whether a row grants anything in this column. Lists are texts there, but an empty list is 0. */
export const grants = (row: Row | undefined, column: Column): boolean => Number(row?.[column] ?? 0) !== 0;

/** Tables of the VIP levels. */
export class VipConfig extends withTables({ base: 'vip_base', task: 'vip_task' }) {
  static get topLevel(): number {
    return Object.keys(VipConfig.base).length;
  }

  /** Returns the attributes that a level adds, each as its id and value. */
  static getAttrInfo(level: number): string[][] {
    const text = VipConfig.base[level]?.attribute ?? '';
    return text
      .split(';')
      .filter(Boolean)
      .map(pair => pair.split(':'));
  }

  static getUsefulInfo(level: number): Privilege[] {
    const row = VipConfig.base[level];
    return (Object.keys(PRIVILEGES) as Column[])
      .filter(column => grants(row, column))
      .map(k => ({ k, v: row![k]!, trk: PRIVILEGES[k], isNew: false }));
  }

  /** Returns the missions for a level with their rewards. */
  static getMissionInfoArray(level: number): VipMission[] {
    const { task = '', reward = '' } = VipConfig.base[level] ?? {};
    // Rewards by the position of their mission, from 1.
    const rewards = new Map<string, string>(
      String(reward)
        .split('|')
        .map(group => group.split(',') as [string, string]),
    );
    return String(task)
      .split(';')
      .flatMap((id, index) => {
        const mission = VipConfig.task[id];
        if (!mission) return [];
        const { target: t, value: v, desc: trk, linked: l } = mission;
        const [item = '', count = ''] = (rewards.get(String(index + 1)) ?? '').split(':');
        return { id, t, v, trk, l, r: { k: item, v: count } };
      });
  }
}
