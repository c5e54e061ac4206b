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

/** What the button of a legion in the list does. */
export const AppleType = { JOIN: 0, JOINLV: 1, APPLE: 2, APPLELV: 3, FILLUP: 4 } as const;

/** Whether a player without a legion can join the one that he looks at. */
export const UnioInfoType = { ALLMEMBER: 0, NOMANZU: 1, NOYANZHANG: 2, YANZHANG: 3 } as const;

/** A grade of donation: open, given today, or not any more today. */
export const DonationType = { DONATION: 1, DONATIONFINISH: 2, NODONATION: 3 } as const;

/** What helping others costs by now. */
export const HelpType = { FREE: 1, SPENDHELP: 2, NOHELP: 3 } as const;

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

/** A legion in the list of those that can be joined. */
export type UnioListEntry = Pick<Legion, 'id' | 'n' | 'lv' | 'lava' | 'sc' | 'r' | 'ms' | 'na' | 'nl'>;

export interface LegionPage {
  cp: number;
  ap: number;
  ll: UnioListEntry[];
}

/** What is asked of those who want to join. */
export interface LegionForm {
  /** 1 lets applications wait for somebody's answer. */
  approve: number;
  needlv: number;
  watchword: string;
}

/** What is known of a player beside his post. */
interface Applicant {
  aid: number;
  /** Seconds since he was there last; 0 is now. */
  cd: number;
  vip: number;
  avo: { h: number; l: number; n: string; p: number };
}

export type UnioAppleEntry = Applicant;

export interface UnioMemberEntry extends Applicant {
  j: number;
  /** What he has given in all, and today. */
  mmc: number;
  tmc: number;
}

/** Another legion, as anybody may see it. `na` is its name here. */
export interface UnioDetail {
  legId: number;
  na: string;
  lv: number;
  exp: number;
  mn: number;
  rk: number;
  fg: number;
  dt: string;
  rq: number;
  ap: number;
  /** Leader: name, title and figure. */
  lme: string;
  ti: number;
  im: number;
}
