import { type RowOf, withTables } from '../../core/GameData';

type Row = RowOf<'vip_base'>;

/** The columns that grant something, with the texts that name it. */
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
  k: Column;
  v: number | string;
  trk: number;
  isNew: boolean;
}

export interface VipMission {
  id: string;
  /** What is asked for, and how much of it. */
  t: number;
  v: number;
  /** Text that describes it, and the jump that leads there. */
  trk: number;
  l: number;
  r: { k: string; v: string };
}

/** Whether a row grants anything by this column: lists stand there as texts, and none of them as 0. */
export const grants = (row: Row | undefined, column: Column): boolean => Number(row?.[column] ?? 0) !== 0;

/** The ranks of nobility. */
export class VipConfig extends withTables({ base: 'vip_base', task: 'vip_task' }) {
  static get topLevel(): number {
    return Object.keys(VipConfig.base).length;
  }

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

  /** The missions that lead to a level, each with its reward. */
  static getMissionInfoArray(level: number): VipMission[] {
    const { task = '', reward = '' } = VipConfig.base[level] ?? {};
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
