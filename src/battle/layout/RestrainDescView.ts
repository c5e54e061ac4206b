import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { TouchEvent } from '../../engine';
import { withSkin } from '../../ui/withSkin';
import { BattleConfig } from '../BattleConfig';
import { bonusOf, type Formation } from './JudgeRestrainType';

/** Describes the requirements and the bonus of a formation. A tap anywhere closes it. */
export class RestrainDescView extends withSkin(BaseUiView, 'RestrainDescSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.descTitle.textFlow = App.tr2(1409);
    this.tip.textFlow = App.tr2(1410);
  }

  override open(id: number): void {
    super.open();
    this.scope.listen(this, TouchEvent.TAP, this.closeSelf, this);
    const formation: Formation | undefined = BattleConfig.fight_array[id];
    if (!formation) return;
    this.imgRestrain.source = formation.icon;
    this.restrainName.text = formation.name;
    this.desc.text = formation.desc;
    const bonus = bonusOf(formation, true);
    for (const [index, line] of [this.life, this.attack, this.harm].entries()) {
      line.visible = line.includeInLayout = index < bonus.length;
      if (bonus[index]) line.textFlow = App.tr2(1408, ...bonus[index]);
    }
  }

  override close(): void {
    ui.notifyPopupClosed();
  }
}
