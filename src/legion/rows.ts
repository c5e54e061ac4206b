import { ask } from '../common';
import { App } from '../core/App';
import { ui } from '../core/ui';
import { parseMarkup } from '../engine';
import { ColorUtils, escapeText, Row, StringUtils, withSkin } from '../ui';
import { AppleType, LimitsType, type UnioAppleEntry, type UnioListEntry, type UnioMemberEntry } from './types';
import { UnioConfig } from './UnioConfig';
import type { UnioModel } from './UnioModel';
import { UnioProxy } from './UnioProxy';
import { UnioUtils } from './UnioUtils';
import type { SignUpEntry } from './war/types';

const HEAD_SCALE = 0.72;
const abbreviate = StringUtils.getResourcesStr;
const unio = (): UnioModel => App.UserData.unio;

/** Returns what the button of a legion does for a player of this level. */
export function appleTypeOf(
  { ms: memberCount, lv, na: needsApproval, nl: requiredLevel }: UnioListEntry,
  level: number,
): number {
  if (memberCount >= UnioConfig.capacity(lv)) return AppleType.FILLUP;
  const reached = !requiredLevel || requiredLevel <= level;
  if (needsApproval) return reached ? AppleType.APPLE : AppleType.APPLELV;
  return reached ? AppleType.JOIN : AppleType.JOINLV;
}

/** The button by `AppleType`: text id, whether it is grey, and text id of the toast if the player cannot join. */
const JOINING: Record<number, { label: number; grey?: boolean; refusal?: number }> = {
  [AppleType.JOIN]: { label: 2167 },
  [AppleType.JOINLV]: { label: 2167, refusal: 2170 },
  [AppleType.APPLE]: { label: 2168 },
  [AppleType.APPLELV]: { label: 2168, grey: true, refusal: 2170 },
  [AppleType.FILLUP]: { label: 2166, grey: true, refusal: 2166 },
};

/** A legion in the list of those that can be joined. */
export class UnioListItemRenderer extends withSkin(Row<UnioListEntry>, 'UnioListItemRendererSkin') {
  protected draw(legion: UnioListEntry): void {
    const { id, n: name, lv, lava: leader, sc: score, r: rank, ms: memberCount, nl: requiredLevel } = legion;
    const { level } = App.UserData.avatar;
    const type = appleTypeOf(legion, level);
    const { label, grey = false, refusal } = JOINING[type]!;
    this.unioName.textFlow = App.tr2(2160, escapeText(name), lv);
    this.flagLb.text = [...String(name)][0] ?? '';
    this.mengZhuName.textFlow = App.tr2(2161, escapeText(leader.n));
    this.unioScore.textFlow = App.tr2(2162, score);
    this.unioRank.textFlow = App.tr2(2163, rank);
    this.unioNum.textFlow = App.tr2(type === AppleType.FILLUP ? 2164 : 2165, memberCount, UnioConfig.capacity(lv));
    this.needLv.visible = requiredLevel > 0;
    const need = App.tr(2169, requiredLevel);
    this.needLv.textFlow = parseMarkup(
      requiredLevel > level ? `<font color=${ColorUtils.enough(false)}>${need}</font>` : need,
    );
    this.btnApple.label = App.tr(label);
    this.btnApple.setBgGray(grey);
    this.scope.tap(this.btnApple, () => {
      if (refusal) ui.toast(App.tr(refusal), true);
      else void UnioProxy.inst().legionApplyJoinReq(id);
    });
  }
}

/** Picture of a post, and the outline colour of its name. */
const POSTS: Record<number, [picture: string, outline: number]> = {
  1: ['lm_img_mz_png', 0xbb461e],
  2: ['lm_img_fmz_png', 0x613376],
  3: ['lm_img_jy_png', 0x335376],
  4: ['lm_img_cy_png', 0x3e7633],
};

/** Base of the rows for members and applicants. */
abstract class PersonRow<T extends Omit<UnioAppleEntry, 'aid'>> extends withSkin(
  Row<any>,
  'UnioMemberItemRendererSkin',
) {
  override get recordId(): number {
    return this.data.aid;
  }

  protected override draw({ avo, vip = 0, cd }: T): void {
    this.headItem.data = { id: avo.h, scale: HEAD_SCALE };
    this.labelLv.text = String(avo.l);
    this.labelName.textFlow = App.tr2(2155, escapeText(avo.n), vip);
    UnioUtils.showOnline(this.line, cd);
  }

  protected showPost(post: number): void {
    const [picture = '', outline = 0] = POSTS[Number(post)] ?? [];
    this.imgPost.source = picture;
    this.labelPost.strokeColor = outline;
    this.labelPost.text = UnioConfig.legion_authority[post]?.['name'] ?? '';
  }
}

export class UnioMemberItemRenderer extends PersonRow<UnioMemberEntry> {
  override getCurrentState(): string {
    return 'n1';
  }

  protected override draw(member: UnioMemberEntry): void {
    super.draw(member);
    const { aid, j: post, mmc: contribution = 0, tmc: contributionToday = 0, avo } = member;
    this.showPost(post);
    this.activeLv.textFlow = App.tr2(2171, abbreviate(avo.p));
    this.hisContribution.textFlow = App.tr2(2172, abbreviate(contribution));
    this.todayContribution.textFlow = App.tr2(2173, abbreviate(contributionToday));
    this.btnAppoint.label = App.tr(2187);
    this.btnExit.label = App.tr(2188);
    this.btnAppoint.visible = this.btnExit.visible = Number(unio().getMj()) < post && unio().getLimits(LimitsType.KICK);
    this.scope.tap(this.btnAppoint, () => App.CtrlMgr.getCtrl(10016)?.openSetPort(member));
    this.scope.tap(this.btnExit, () =>
      ask(App.tr(2174), () => void UnioProxy.inst().legionKickReq(aid), { title: avo.n }),
    );
  }
}

const ACCEPT = 1;
const REJECT = 2;

export class UnioAppleItemRenderer extends PersonRow<UnioAppleEntry> {
  override getCurrentState(): string {
    return 'n2';
  }

  protected override draw(applicant: UnioAppleEntry): void {
    super.draw(applicant);
    this.score.textFlow = App.tr2(2183, abbreviate(applicant.avo.p));
    this.btnAppoint.label = App.tr(2153);
    this.btnExit.label = App.tr(2154);
    this.scope.tap(this.btnAppoint, () => this.#answer(ACCEPT));
    this.scope.tap(this.btnExit, () => this.#answer(REJECT));
  }

  #answer(accept: 1 | 2): void {
    if (unio().getLimits(LimitsType.APPLY)) void UnioProxy.inst().legionDealApplyReq(this.data.aid, accept);
    else ui.toast(App.tr(2175));
  }
}

/** A member of the legion, with a mark if he is registered for the war. */
export class UnioBattleMemberItemRenderer extends PersonRow<SignUpEntry> {
  override getCurrentState(): string {
    return 'n3';
  }

  protected override draw(member: SignUpEntry): void {
    super.draw(member);
    const { j: post, avo, lw: isRegistered } = member;
    this.showPost(post);
    this.score.textFlow = App.tr2(2183, abbreviate(avo.p));
    this.imgApply.visible = Boolean(isRegistered);
  }
}
