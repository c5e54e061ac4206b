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
  type DonationReply,
  type HelpRecord,
  type HelpReply,
  type HelpRequest,
  type Legion,
  type LegionPage,
  LimitsType,
  type UnioInfo,
} from './types';
import { UnioConfig } from './UnioConfig';

/** Returns a merge rule that updates only the existing fields of a record, each by its own rule if it has one. */
const existingFields =
  (rules: Record<string, MergeRule> = {}): MergeRule =>
  (record, next) =>
    record && merge(record, next, { only: Object.keys(record), rules });

/** Adds new entries in front. An empty list clears the old one. */
const addInFront: MergeRule = (old, next: unknown[]) => (next.length ? inFront(old ?? [], next) : next);

const mergeHelp = existingFields({ msr: addInFront, asr: addInFront });
const mergeFields = existingFields();

/** Merge rules for the parts of the legion's record. */
const PARTS: Record<string, MergeRule> = {
  leg: existingFields({ drl: (old, next) => inFront(old ?? [], next) }),
  act: existingFields({ taskFinish: existingFields() }),
  sar: mergeHelp,
};

/** Returns a member's initial record. Servers may omit empty fields, but pushes change only existing ones. */
const member = () => ({
  leg: { e: 0, sc: 0, r: 0, nt: '', nw: '', nl: 0, na: 0, lava: { n: '' }, drl: [], ald: 0 },
  mmc: 0,
  mc: 0,
  act: { dayAct: 0, weekAct: 0, actLv: 0, nowAct: 0, taskFinish: {} },
  dtv: { hadDon: 0, hadContri: [], hadRew: [] },
  sar: { mds: [], ads: [], msr: [], asr: [], box: 0, fpt: 0 },
  blr: {},
  aln: 0,
});

/** Value of `num` in a request for help that has ended. */
const REMOVED = -1;

/** Flags for the red dots of the blessings, with their vocations. They are set at login. */
const BLESS_FLAGS = {
  attackRed: BiHuType.ATTACK,
  helpRed: BiHuType.HELP,
  defenseRed: BiHuType.DEFENSE,
  manangeRed: BiHuType.MANANGE,
} as const;

type BlessFlag = keyof typeof BLESS_FLAGS;

/** Red dots in the legion's home that other modules own. */
const REDS_OF_OTHER_MODULES = ['legionDragon', 'legionSkill', 'legionSkillHelp'];

/** Model of the player's legion, his post, and the red dots. */
export class UnioModel extends BaseModel {
  unioInfo?: UnioInfo;
  unioListInfo?: LegionPage;
  /** Number of deputy leaders and elites in the last loaded list of members. */
  fuMengZhu = 0;
  elite = 0;
  /** Whether the flags of the blessings must still be set after the login. */
  isFirst = true;
  attackRed?: boolean;
  helpRed?: boolean;
  defenseRed?: boolean;
  manangeRed?: boolean;
  /** The vocation that was last selected in the blessings. */
  bihuType?: number;

  override restoreDailyState({ isFirst, attackRed, helpRed, defenseRed, manangeRed }: this): void {
    Object.assign(this, { isFirst, attackRed, helpRed, defenseRed, manangeRed });
  }

  // ---- the record --------------------------------------------------------------------------------------------------

  /** Applies the record of a login or of joining. An empty one means a pending application, or no legion to join. */
  initUnio(record: Partial<UnioInfo>): void {
    if (!Object.keys(record ?? {}).length) return;
    this.unioInfo = record.leg?.id
      ? (coerceRecord<object>(member(), record, 'legion') as UnioInfo)
      : ({ ...record, leg: null } as UnioInfo);
    shareParts(record);
    if (!this.isFirst || !record.leg?.id) return;
    this.isFirst = false;
    for (const [flag, vocation] of Object.entries(BLESS_FLAGS)) {
      this[flag as BlessFlag] = this.judgeLevelUp(vocation).bool;
    }
  }

  /** Applies a push with changed fields. `cjs` has the new posts of members by id. */
  refreshLegionData(push: Partial<UnioInfo> & { cjs?: Record<number, number> }): void {
    if (!this.unioInfo) return;
    const post = push.cjs?.[App.UserData.avatar.id];
    // If the record itself has a `cjs`, the push only replaces that field.
    if (post !== undefined && !('cjs' in this.unioInfo)) this.unioInfo.mj = post;
    existingFields(PARTS)(this.unioInfo, push);
    shareParts(push);
  }

  /** Applies the reply to a donation, or to the opening of a donation chest. */
  backDtv(body: DonationReply): void {
    mergeFields(this.unioInfo?.dtv, body);
  }

  /** Applies a reply about help. Its records of gifts are added to the known ones. */
  pushSar(body: HelpReply): void {
    mergeHelp(this.unioInfo?.sar, body);
  }

  /** Applies the reply to the player's own request for help, which contains complete lists. */
  setSar(body: HelpReply): void {
    mergeFields(this.unioInfo?.sar, body);
  }

  setAds(requests: HelpRequest[]): void {
    this.getSar()?.ads.push(...requests);
  }

  /** Applies changes of another member's request for help, and records of given help. */
  setUnioHelpList({ spr, srr }: { spr?: HelpRequest; srr?: HelpRecord }): void {
    const help = this.getSar();
    if (!help) return;
    const isSameRequest = ({ aid, sd }: HelpRequest) => aid === spr?.aid && sd === spr.sd;
    if (spr?.num === REMOVED) {
      const index = help.ads.findIndex(isSameRequest);
      if (index >= 0) help.ads.splice(index, 1);
    } else if (spr) {
      for (const request of help.ads.filter(isSameRequest)) Object.assign(request, { grt: spr.grt, num: spr.num });
    }
    if (srr) help.asr.unshift(srr);
  }

  setBlr(levels: Record<number, number>): void {
    if (this.unioInfo) this.unioInfo.blr = { ...this.unioInfo.blr, ...levels };
  }

  setBiHu(vocation: number): void {
    this.bihuType = vocation;
  }

  /** Starts the list of legions with page 1, or appends the next page. Ignores a repeated page. */
  initUnioList(page: LegionPage): void {
    const known = this.unioListInfo;
    if (page.cp <= 1 || !known) this.unioListInfo = page;
    else if (page.cp === known.cp + 1) this.unioListInfo = { ...known, ...page, ll: [...known.ll, ...page.ll] };
  }

  // ---- getters -----------------------------------------------------------------------------------------------------

  // `getMj` returns the player's post, `getMmc` and `getMc` the contribution in total and left to spend, `getAld` the
  // points that members have donated today, and `getDrl` their donations. `UnioInfo` explains the other parts.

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

  /** Whether the player's post includes a right. */
  getLimits(right: number): boolean {
    const rights = UnioConfig.legion_authority[this.getMj() ?? 0]?.authority ?? '';
    return String(rights)
      .split(',')
      .some(number => Number.parseInt(number, 10) === right);
  }

  // ---- blessings ---------------------------------------------------------------------------------------------------

  /** Returns whether a blessing can be raised, and the missing items. `showTip` shows where to get the first one. */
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

  // ---- red dots ----------------------------------------------------------------------------------------------------

  // `BiHu` are the blessings, and `ShenQing` the applications to join.

  /** Whether the player can collect received help or request more. */
  isHelp(): boolean {
    const { mds: requests = [], box: isChestOpened = 0 } = this.getSar() ?? {};
    const needed = requests.reduce((sum, { sd }) => sum + (UnioConfig.legion_support[sd]?.['number'] ?? 0), 0);
    const received = requests.reduce((sum, { num }) => sum + num, 0);
    const hasUncollected = requests.some(({ num, grt: collected }) => num > collected);
    return !requests.length || hasUncollected || (needed <= received && !isChestOpened);
  }

  /** Whether the player can help another member for free. */
  isHelpOther(): boolean {
    const { fpt: givenHelps = 0, ads: requests = [] } = this.getSar() ?? {};
    return requests.length > 0 && givenHelps < UnioConfig.number('freeHelp');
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
    const canOpen = ({ score }: { score: number }) => !donated.hadRew.includes(score) && this.getAld() >= score;
    return UnioConfig.dailyTask.some(canOpen) || donated.hadDon < UnioConfig.number('contributeTime');
  }

  judgeUnioRed(): boolean {
    if (!this.getLegion()?.id) return false;
    return (
      this.unioHelpRed() ||
      this.unioBiHuRed() ||
      this.unioShenQingRed() ||
      this.unioACtiveRed() ||
      this.unioDonationRed() ||
      REDS_OF_OTHER_MODULES.some(name => contributions.isRed(name))
    );
  }
}
