import { App } from '../../core/App';
import { TouchEvent } from '../../engine';
import { DialogView, standTreasure, turnRays, withSkin } from '../../ui';
import { GuoQiConfig, percent, TOP_STAR } from './GuoQiConfig';
import { showStars } from './stars';

/** The treasure's animation: `from` is its initial scale, everything else is in milliseconds. */
const FIGURE = { after: 230, from: 3, in: 430, settle: 630 };
const TEXT_FADE = { after: 460, ms: 600 };

/** Popup for a treasure that has gained a star, or was made from fragments. */
export class UpSuccessView extends withSkin(DialogView, 'UpSuccessSkin', 'release_guoqiIcon') {
  protected override readonly dialog = { shade: 'bg' };

  /** `id` is the id of an upgraded treasure. If `isNew` is set, it is the type of a new one. */
  override open(id: number, isNew = false): void {
    super.open();
    this.scope.listen(this, TouchEvent.TAP, this.closeSelf, this);
    const ware = isNew ? { tid: id, s: TOP_STAR } : App.UserData.guoqi.getwsMsg(id);
    const row = ware && GuoQiConfig.getGuoQiMsg(ware.tid);
    if (!row) {
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    const { tid, s } = ware;
    this.title.source = isNew ? 'gq_fonts_gxhd_png' : 'gq_font_sxcg_png';
    this.gqname.text = row.name;
    this.rise.excluded = isNew;
    this.killMsg.excluded = !isNew;
    this.killName.text = row.position;
    this.shuxing.text = App.tr(1134);
    this.down.text = percent(GuoQiConfig.getAttrAddition(tid, s - 1));
    this.up.text = percent(GuoQiConfig.getAttrAddition(tid, s));
    showStars(this.downstar, s - 1, { size: 32 });
    showStars(this.upstar, s, { size: 32 });
    this.tisheng.text = App.tr(isNew ? 144008 : 1135);
    this.skill.text = GuoQiConfig.getSkillMsg(tid, s)?.desc ?? '';
    this.tips.text = App.tr(144009);
    standTreasure(this.scope, this.gq, row.model, 2.4).shadow.visible = false;
    this.#play();
  }

  /** Lets the treasure fall into the light, then fades in the text. */
  #play(): void {
    Object.assign(this.gq, { scale: FIGURE.from, alpha: 0 });
    this.scope
      .tween(this.gq)
      .wait(FIGURE.after)
      .to({ scaleX: 0.98, scaleY: 0.98, alpha: 1 }, FIGURE.in, 'sineInOut')
      .to({ scaleX: 1, scaleY: 1 }, FIGURE.settle);
    this.msg.alpha = 0;
    this.scope.tween(this.msg).wait(TEXT_FADE.after).to({ alpha: 1 }, TEXT_FADE.ms);
    turnRays(this.scope, this.eff4);
  }
}
