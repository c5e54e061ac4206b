import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { TouchEvent } from '../../../engine';
import { breathe, standFigure, turnRays, withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroEvent } from '../../HeroEvent';

/** Means that the id is a type in the tables, not a general of the player. */
const BY_TABLE = 1;
const RISE_MS = 420;

/** Popup after an awakening. */
export class HeroDetailsAwakeResultView extends withSkin(BaseUiView, 'HeroDetailsAwakeResultSkin', 'release_bigdizuo') {
  override open(id: number, kind = 0): void {
    super.open();
    const row = HeroConfig.hero_base[kind === BY_TABLE ? id : (App.UserData.hero.get(id)?.tid ?? 0)];
    this.scope.listen(this, TouchEvent.TAP, this.closeSelf, this);
    this.tips.text = App.tr(15110);
    this.labName.text = row?.wakename ?? '';
    if (row) standFigure(this.scope, this.gMold, row.stand, { scale: 2.4, light: row.awakelight });
    Object.assign(this.gHero, { scale: 0.6, alpha: 0 });
    this.scope
      .tween(this.gHero)
      .to({ alpha: 1, scaleX: 1.08, scaleY: 1.08 }, RISE_MS, 'sineInOut')
      .to({ scaleX: 1, scaleY: 1 }, RISE_MS / 3);
    turnRays(this.scope, this.imgRays);
    breathe(this.scope, this.tips);
  }

  override close(): void {
    super.close();
    App.EventMgr.event(HeroEvent.HERO_AWAKE_CLOSE);
  }
}
