import { App } from '../../core/App';
import { DialogView, withSkin } from '../../ui';
import { GuoQiConfig, TOP_STAR } from './GuoQiConfig';

/** Popup with a treasure's skill at one star. */
export class SkillMsgView extends withSkin(DialogView, 'SkillMsgSkin', 'release_guoqiIcon') {
  protected override readonly dialog = { shade: 'black' };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tip.text = App.tr(1195);
    this.lab.text = App.tr(1196);
  }

  override open(tid: number, star: number, level: number): void {
    super.open();
    const { icon = '', desc = '' } = GuoQiConfig.getSkillMsg(tid, star) ?? {};
    this.icon.source = icon;
    this.msg.text = desc;
    this.lv.text = App.tr(1144, level);
  }
}

/** Popup with the effect of each star on a treasure's skill. */
export class GuoqiSkillMsgView extends withSkin(DialogView, 'GuoqiSkillMsgSkin', 'release_guoqiIcon') {
  protected override readonly dialog = { shade: 'bg' };

  override open(uid: number): void {
    super.open();
    this.txt1.text = App.tr(14400);
    const ware = App.UserData.guoqi.getwsMsg(uid);
    if (!ware || !GuoQiConfig.getGuoQiMsg(ware.tid)) return;
    const { tid, s } = ware;
    const { icon = '', name = '', desc = '' } = GuoQiConfig.getSkillMsg(tid, s) ?? {};
    this.skillImg.source = icon;
    this.skillName.text = name;
    this.skillDesc.text = desc;
    this.lv.text = App.tr(1144, s + 1);
    const lines = [this.one, this.two, this.three, this.four, this.five];
    for (let step = 1; step <= TOP_STAR; step++) {
      lines[step - 1]!.textFlow = App.tr2(
        s >= step ? 14401 : 144010,
        step + 1,
        GuoQiConfig.getSkillMsg(tid, step - 1)?.updesc,
      );
    }
  }
}
