import { CommUtil } from '../common/CommUtil';
import { App } from '../core/App';
import { BaseModel } from '../core/base';
import { coerceRecord } from '../core/coerce';
import { contributions } from '../core/contributions';
import { pairs } from '../core/kv';
import { inFront, type MergeRule, merge } from '../core/merge';
import { shareParts } from './contributions';
import {
  BiHuType,
  type HelpRecord,
  type HelpRequest,
  type Legion,
  type LegionPage,
  LimitsType,
  type UnioInfo,
} from './types';
import { UnioConfig } from './UnioConfig';

/** Takes what a record already knows; where there is no record, nothing. */
const into =
  (rules: Record<string, MergeRule> = {}): MergeRule =>
  (record, next) =>
    record && merge(record, next, { only: Object.keys(record), rules });

/** New entries come first; an empty list clears the old one. */
const news: MergeRule = (old, next: unknown[]) => (next.length ? inFront(old ?? [], next) : next);

const HELP = into({ msr: news, asr: news });
const ALL = into();

/** How a push enters the parts of the legion's record. */
const PARTS: Record<string, MergeRule> = {
  leg: into({ drl: (old, next) => inFront(old ?? [], next) }),
  act: into({ taskFinish: into() }),
  sar: HELP,
};

/** What a member's record has, whatever the server leaves out. */
const member = () => ({
  leg: { lava: { n: '' } },
  act: { dayAct: 0, weekAct: 0, actLv: 0, nowAct: 0, taskFinish: {} },
  dtv: { hadDon: 0, hadContri: [], hadRew: [] },
  sar: { mds: [], ads: [], msr: [], asr: [], box: 0, fpt: 0 },
});

const GONE = -1;

/** The flag that tells of each vocation whether it could be blessed further. */
const BLESS_FLAGS = {
  attackRed: BiHuType.ATTACK,
  helpRed: BiHuType.HELP,
  defenseRed: BiHuType.DEFENSE,
  manangeRed: BiHuType.MANANGE,
} as const;

type BlessFlag = keyof typeof BLESS_FLAGS;

/** Dots of the doors whose state other modules keep. */
const NEIGHBOURS = ['legionDragon', 'legionSkill', 'legionSkillHelp'];

/** The player's legion, his post in it, and what waits for him there. */
export class UnioModel extends BaseModel {
  unioInfo?: UnioInfo;
  unioListInfo?: LegionPage;
  /** Deputy leaders and elites in the last list of members. */
  fuMengZhu = 0;
  elite = 0;
  /** The blessings were not looked at since the login. */
  isFirst = true;
  attackRed?: boolean;
  helpRed?: boolean;
  defenseRed?: boolean;
  manangeRed?: boolean;
  bihuType?: number;

  override restoreDailyState({ isFirst, attackRed, helpRed, defenseRed, manangeRed }: this): void {
    Object.assign(this, { isFirst, attackRed, helpRed, defenseRed, manangeRed });
  }

  // ---- the record --------------------------------------------------------------------------------------------------

  /** An application that waits for an answer, or a search that found none, brings no record. */
  initUnio(record: UnioInfo): void {
    if (!Object.keys(record ?? {}).length) return;
    this.unioInfo = record.leg?.id
      ? (coerceRecord<object>(member(), record, 'legion') as UnioInfo)
      : { ...record, leg: null };
    shareParts(record);
    if (!this.isFirst || !record.leg?.id) return;
    this.isFirst = false;
    for (const [flag, vocation] of Object.entries(BLESS_FLAGS)) {
      this[flag as BlessFlag] = this.judgeLevelUp(vocation).bool;
    }
  }

  refreshLegionData(push: Partial<UnioInfo> & { cjs?: Record<number, number> }): void {
    if (!this.unioInfo) return;
    const post = push.cjs?.[App.UserData.avatar.id];
    if (post !== undefined && !('cjs' in this.unioInfo)) this.unioInfo.mj = post;
    into(PARTS)(this.unioInfo, push);
    shareParts(push);
  }

  /** After a donation. */
  backDtv(body: object): void {
    ALL(this.unioInfo?.dtv, body);
  }

  pushSar(body: object): void {
    HELP(this.unioInfo?.sar, body);
  }

  /** After a request for help: its lists are whole. */
  setSar(body: object): void {
    ALL(this.unioInfo?.sar, body);
  }

  setAds(requests: HelpRequest[]): void {
    this.getSar()?.ads.push(...requests);
  }

  /** Another member's request changed or is over, or somebody helped. */
  setUnioHelpList({ spr, srr }: { spr?: HelpRequest; srr?: HelpRecord }): void {
    const help = this.getSar();
    if (!help) return;
    const same = ({ aid, sd }: HelpRequest) => aid === spr?.aid && sd === spr.sd;
    if (spr?.num === GONE) {
      const place = help.ads.findIndex(same);
      if (place >= 0) help.ads.splice(place, 1);
    } else if (spr) {
      for (const request of help.ads.filter(same)) Object.assign(request, { grt: spr.grt, num: spr.num });
    }
    if (srr) help.asr.unshift(srr);
  }

  setBlr(levels: Record<number, number>): void {
    if (this.unioInfo) this.unioInfo.blr = { ...this.unioInfo.blr, ...levels };
  }

  setBiHu(vocation: number): void {
    this.bihuType = vocation;
  }

  /** The first page begins the list anew, the next one goes on; one that comes twice says nothing new. */
  initUnioList(page: LegionPage): void {
    const known = this.unioListInfo;
    if (page.cp <= 1 || !known) this.unioListInfo = page;
    else if (page.cp === known.cp + 1) this.unioListInfo = { ...known, ...page, ll: [...known.ll, ...page.ll] };
  }

  // ---- reading -----------------------------------------------------------------------------------------------------

  getLegion(): Legion | null | undefined {
    return this.unioInfo?.leg;
  }
  getMj(): number | undefined {
    return this.unioInfo?.mj;
  }
  getMmc(): number {
    return this.unioInfo?.mmc ?? 0;
  }
  getMc(): number {
    return this.unioInfo?.mc ?? 0;
  }
  getNotice(): string | undefined {
    return this.getLegion()?.nt;
  }
  getShiYan(): string {
    return this.getLegion()?.nw || UnioConfig.setting('defaultShare');
  }
  getMember(): number {
    return this.getLegion()?.ms ?? 0;
  }
  getAld(): number {
    return this.getLegion()?.ald ?? 0;
  }
  getDrl(): Legion['drl'] | undefined {
    return this.getLegion()?.drl;
  }
  getAct(): UnioInfo['act'] | undefined {
    return this.unioInfo?.act;
  }
  getDtv(): UnioInfo['dtv'] | undefined {
    return this.getLegion() ? this.unioInfo?.dtv : undefined;
  }
  getSar(): UnioInfo['sar'] | undefined {
    return this.unioInfo?.sar;
  }
  getBlr(vocation: number): number {
    return this.unioInfo?.blr?.[vocation] ?? 0;
  }
  getBiHu(): number {
    return this.bihuType ?? BiHuType.ATTACK;
  }

  /** Whether the player's post has a right. */
  getLimits(right: number): boolean {
    const rights = UnioConfig.legion_authority[this.getMj() ?? 0]?.authority ?? '';
    return String(rights)
      .split(',')
      .some(number => Number.parseInt(number, 10) === right);
  }

  // ---- blessings ---------------------------------------------------------------------------------------------------

  /** Whether a vocation can be blessed further; if not, what is missing. The player may be told at once. */
  judgeLevelUp(vocation: number, showTip = false): { bool: boolean; id1?: number; id2?: number } {
    const next = UnioConfig.legion_blessLv[this.getBlr(vocation) + 1];
    if (!next) return { bool: false };
    const missing: (number | undefined)[] = [];
    for (const { k, v } of pairs(next['cost'])) {
      const enough = CommUtil.lackOfGoods(k, v, undefined, undefined, showTip);
      if (!enough && showTip) return { bool: false };
      missing.push(enough ? undefined : k);
    }
    const [id1, id2] = missing;
    return { bool: !id1 && !id2, id1, id2 };
  }

  unioBiHuRed(): boolean {
    return Object.keys(BLESS_FLAGS).some(flag => this[flag as BlessFlag]);
  }

  // ---- dots --------------------------------------------------------------------------------------------------------

  /** Help came, or more can be asked for. */
  isHelp(): boolean {
    const { mds = [], box = 0 } = this.getSar() ?? {};
    const needed = mds.reduce((sum, { sd }) => sum + (UnioConfig.legion_support[sd]?.['number'] ?? 0), 0);
    const received = mds.reduce((sum, { num }) => sum + num, 0);
    return !mds.length || mds.some(({ num, grt }) => num > grt) || (needed <= received && !box);
  }

  isHelpOther(): boolean {
    const { fpt = 0, ads = [] } = this.getSar() ?? {};
    return ads.length > 0 && fpt < UnioConfig.number('freeHelp');
  }

  unioHelpRed(): boolean {
    return this.isHelp() || this.isHelpOther();
  }

  unioShenQingRed(): boolean {
    return (this.unioInfo?.aln ?? 0) > 0 && this.getLimits(LimitsType.APPLY);
  }

  unioACtiveRed(): boolean {
    const { actLv = 0, nowAct = 0 } = this.getAct() ?? {};
    const next = UnioConfig.legion_active[actLv + 1];
    return Boolean(this.getAct() && next && nowAct >= next['exp']);
  }

  unioDonationRed(): boolean {
    const donated = this.getDtv();
    if (!donated) return false;
    const opened = ({ score }: { score: number }) => !donated.hadRew.includes(score) && this.getAld() >= score;
    return UnioConfig.dailyTask.some(opened) || donated.hadDon < UnioConfig.number('contributeTime');
  }

  judgeUnioRed(): boolean {
    if (!this.getLegion()?.id) return false;
    return (
      this.unioHelpRed() ||
      this.unioBiHuRed() ||
      this.unioShenQingRed() ||
      this.unioACtiveRed() ||
      this.unioDonationRed() ||
      NEIGHBOURS.some(name => contributions.isRed(name))
    );
  }
}
