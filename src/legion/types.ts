/** Posts of members, best first. */
export const postType = { MENGZHU: 1, FUMENGZHU: 2, ELITE: 3, MEMBER: 4 } as const;

/** What a post may allow. */
export const LimitsType = {
  SETSHIYAN: 1,
  APPLY: 2,
  APPOINTFUMENFZHU: 3,
  APPOINTELITE: 4,
  KICK: 5,
  SETNOTICE: 6,
  LEVELUP: 7,
  SETNAME: 8,
  XUANCHUAN: 9,
  APPOINMENFZHU: 10,
} as const;

/** Vocations whose generals the legion's blessing strengthens. */
export const BiHuType = { ATTACK: 1, MANANGE: 2, DEFENSE: 3, HELP: 4 } as const;

/** The legion that the player belongs to, as the server knows it; id 0 is none. */
export interface Legion {
  id: number;
  n: string;
  lv: number;
  e: number;
  /** Members, score and rank. */
  ms: number;
  sc: number;
  r: number;
  /** Notice to members, and declaration to those who want to join. */
  nt: string;
  nw: string;
  /** Level that joining needs, and whether somebody has to agree. */
  nl: number;
  na: number;
  lava: { n: string };
  drl: { time: number; grade: number; name: string }[] | null;
  ald: number;
}

/** An open request for help. */
export interface HelpRequest {
  aid: number;
  sd: number;
  /** Gifts received, and how many of them were collected. */
  num: number;
  grt: number;
  name?: string;
}

export interface HelpRecord {
  st: number;
  gs: string;
  gsi: string;
  in: number;
  im: number;
}

export interface UnioInfo {
  leg: Legion | null;
  mj: number;
  mmc: number;
  mc: number;
  act: { dayAct: number; weekAct: number; actLv: number; nowAct: number; taskFinish: Record<number, number> };
  dtv: { hadDon: number; hadContri: number[]; hadRew: number[] };
  sar: {
    mds: HelpRequest[];
    ads: HelpRequest[];
    msr: HelpRecord[];
    asr: HelpRecord[];
    box: number;
    fpt: number;
  };
  blr: Record<number, number>;
  aln: number;
  [key: string]: unknown;
}

export interface LegionPage {
  cp: number;
  ap: number;
  ll: object[];
}
