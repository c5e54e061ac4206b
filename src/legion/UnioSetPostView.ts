import { ask } from '../common';
import { App } from '../core/App';
import type { GameEvent } from '../core/EventMgr';
import { ui } from '../core/ui';
import { DialogView, escapeText, withSkin } from '../ui';
import { requireRight } from './rights';
import { LimitsType, postType, type UnioMemberEntry } from './types';
import { UnioConfig } from './UnioConfig';
import { UnioEvent } from './UnioEvent';
import type { UnioModel } from './UnioModel';
import { UnioProxy } from './UnioProxy';

const { MENGZHU, FUMENGZHU, ELITE, MEMBER } = postType;

const unio = (): UnioModel => App.UserData.unio;
const maxHolders = (post: number): number => Number(UnioConfig.legion_authority[post]?.['number'] ?? 0);

/** Changes a member's post. */
export class UnioSetPostView extends withSkin(DialogView, 'UnioManangeSkin') {
  protected override readonly dialog = { title: 2110, closeButtons: ['btnCancel'] };

  override getCurrentState(): string {
    return 'n4';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelMengZhu.text = App.tr(2125);
    this.labelMember.text = App.tr(2128);
    this.btnCancel.label = App.tr(2129);
    this.btnSuer.label = App.tr(2130);
  }

  get #choices() {
    return [
      { post: MENGZHU, row: this.gpMengZhu, mark: this.imgMengZhu },
      { post: FUMENGZHU, row: this.gpFuMengZhu, mark: this.imgFuMengZhu },
      { post: ELITE, row: this.gpElite, mark: this.imgElite },
      { post: MEMBER, row: this.gpMember, mark: this.imgMember },
    ];
  }

  override open({ aid, j, avo }: UnioMemberEntry): void {
    super.open();
    let currentPost = j;
    let chosen = currentPost;
    const markChosen = () => {
      for (const { post, mark } of this.#choices) mark.visible = post === chosen;
    };
    for (const { post, row } of this.#choices)
      this.scope.tap(row, () => {
        if ((post === FUMENGZHU || post === ELITE) && !maxHolders(post)) ui.toast(App.tr(2133));
        else chosen = post;
        markChosen();
      });
    const hasRight = requireRight(this.scope, LimitsType.KICK, 2176, this.btnSuer);
    this.scope.tap(this.btnSuer, () => {
      if (!hasRight()) return;
      const post = chosen;
      const appoint = () => this.scope.wait(UnioProxy.inst().legionChangeReq(aid, post), this.#appointed, this);
      if (post === currentPost) ui.toast(App.tr(2181));
      // Ask first, because only the new leader could undo the appointment.
      else if (post === MENGZHU) ask(App.tr(2131, escapeText(avo.n)), appoint);
      else appoint();
    });
    this.scope.on(UnioEvent.LEGION_PUSH, this.#draw, this);
    // Another officer may have changed the member's post, or removed the member.
    this.scope.on(UnioEvent.LEGION_MEMBERLIST, ({ data: { ml = [] } }: GameEvent<{ ml?: UnioMemberEntry[] }>) => {
      const post = ml.find(member => member.aid === aid)?.j;
      if (!post) this.closeSelf();
      else if (post !== currentPost) chosen = currentPost = post;
      markChosen();
      this.#draw();
    });
    this.labelShow.textFlow = App.tr2(2124, escapeText(avo.n));
    markChosen();
    this.#draw();
  }

  #appointed(reply: unknown): void {
    if (!reply) return;
    ui.toast(App.tr(2182));
    this.closeSelf();
  }

  /** Updates the choices. Only the leader can assign the two highest posts. */
  #draw(): void {
    this.labelFuMengZhu.text = App.tr(2126, unio().fuMengZhu, maxHolders(FUMENGZHU));
    this.labelElite.text = App.tr(2127, unio().elite, maxHolders(ELITE));
    for (const { post, row } of this.#choices)
      row.visible = row.includeInLayout = unio().getMj() === MENGZHU || post >= ELITE;
  }
}
