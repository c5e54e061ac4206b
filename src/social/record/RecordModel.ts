import { BattleConfig } from '../../battle/BattleConfig';
import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { coerce, coerceRecord, recordsOf } from '../../core/coerce';
import { setting } from '../../core/GameData';
import { ui } from '../../core/ui';

export interface RecordSide {
  /** Name, level, head and combat power. */
  n: string;
  l: number;
  h: number;
  p: number;
  /** Server. */
  sa?: string;
  /** State treasures. */
  ws?: number[];
  /** Generals by position, from 1 to 6. */
  hs?: Record<number, { tid: number; sr: number; lv: number }>;
  /** Further values, which depend on the kind of fight. */
  [field: string]: any;
}

/** Counters of a fight, and what the player has done with it. */
interface Counters {
  /** How often it was shared, liked and replayed. */
  sn: number;
  ln: number;
  pn: number;
  /** 1 if the player has collected it. */
  co: number;
  /** Whether the player has liked it. */
  rl: number | boolean;
}

export interface Fight extends Counters {
  /** Kind of fight, its id, and the type of its report. */
  sy: number;
  fid: number | string;
  ty?: number;
  /** Part of the duel for the title: 1 for the groups, 2 for the final. */
  cg?: number;
  win: number | boolean;
  t: number;
  lef: RecordSide;
  rig: RecordSide;
}

/** Changes in replies and pushes. */
export type Change = Partial<Counters> & {
  sy?: number;
  fid?: number | string;
  al?: number;
  red?: Record<number, number>;
};

export interface RecordInfo {
  /** The list of the player's own fights that was loaded last, and that of public fights. */
  vs?: Fight[];
  vbs?: Fight[];
  /** How many likes the player has given today. */
  al?: number;
  /** Red dots by kind of fight. */
  red?: Record<number, number>;
}

const COUNTERS = ['sn', 'ln', 'pn', 'co', 'rl'] as const;
/** The duel for the title. Its parts have names of their own. */
const SUMMIT = 12;
const SUMMIT_PARTS: Record<number, number> = { 1: 16206, 2: 16210 };
const REMOVED_TEXT = 16222;
const COLLECTED_TEXT = 16221;

/** Returns the fights in a list of the server. The lists and maps of both sides always exist. */
function readFights(list: unknown, name: string): Fight[] {
  const side = { ws: [] as number[], hs: {} } as RecordSide;
  return recordsOf<Fight>(list, name).map(fight => coerceRecord({ lef: side, rig: side } as Fight, fight, name));
}

/** Lists of the hall: kinds of fights from 0 on, and these two of the player's own. */
export const COLLECTION = -1;
export const OWN_FIGHTS = -2;

export class RecordModel extends BaseModel {
  recordInfo: RecordInfo = {};

  initRecordData(info: RecordInfo): void {
    const { vs, vbs, ...more } = coerceRecord<RecordInfo>({ vs: [], vbs: [], red: {} }, info, 'fights');
    this.recordInfo = { ...more, vs: readFights(vs, 'fights.vs'), vbs: readFights(vbs, 'fights.vbs') };
  }

  /** Stores the player's own fights that were loaded. */
  personalRecord(list: Fight[] = []): void {
    this.recordInfo.vs = readFights(list, 'fights.vs');
  }

  /** Stores the public fights that were loaded. */
  styleRecord(list: Fight[] = []): void {
    this.recordInfo.vbs = readFights(list, 'fights.vbs');
  }

  Updata(change: Change): void {
    const { sy, fid, al, red, co } = change;
    const { recordInfo: info } = this;
    info.al = al ?? info.al;
    info.red = coerce(info.red, red, 'fights.red');
    for (const list of [info.vs, info.vbs]) {
      const fight = list?.find(other => other.sy === sy && other.fid === fid);
      for (const key of COUNTERS) if (fight) Object.assign(fight, { [key]: change[key] ?? fight[key] });
    }
    if (co !== undefined && co !== null) ui.toast(App.tr(co ? COLLECTED_TEXT : REMOVED_TEXT));
  }

  getViewVo(style: number, fid: number | string, list: number): Fight | undefined {
    const { vs, vbs } = this.recordInfo;
    return (list < 0 ? vs : vbs)?.find(fight => fight.sy === style && fight.fid === fid);
  }

  getFightStyle(style: number): string {
    return style ? (BattleConfig.fight_style[style]?.name ?? '') : App.tr(16204);
  }

  getBattleName(style: number, part?: number): string {
    const name: string = BattleConfig.fight_style[style]?.name ?? '';
    return style === SUMMIT && part ? name + App.tr(16205, this.TianXiaHuiWu(part)) : name;
  }

  /** Returns the name of a part of the duel for the title. */
  TianXiaHuiWu(part: number): string {
    const text = SUMMIT_PARTS[part];
    return text ? App.tr(text) : '';
  }

  /** How many likes still bring a reward today. */
  get likesLeft(): number {
    return Math.max(0, Number(setting('fight_init', 'playLike')) - (this.recordInfo.al ?? 0));
  }

  /** Whether a like still brings a reward. If not, the hall has no red dots. */
  getRed(): boolean {
    return this.likesLeft > 0;
  }

  /** Whether the entrance of the hall has a red dot. */
  getRed1(): boolean {
    return this.getRed() && Object.values(this.recordInfo.red ?? {}).some(Boolean);
  }

  /** Whether the tab of a kind of fight has a red dot. */
  getRed2(style: number): boolean {
    return this.getRed() && Boolean(this.recordInfo.red?.[style]);
  }
}
