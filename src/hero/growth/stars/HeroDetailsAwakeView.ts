import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { AWAKENING_RESULT } from '../../../core/views/screens';
import { withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import { HeroProxy } from '../../HeroProxy';
import { payStar } from '../costs';
import { StarStepView } from './StarStepView';

const TALENTS = 30161;

/** Awakens a general. The player has to choose all consumed generals himself. */
export class HeroDetailsAwakeView extends withSkin(StarStepView, 'HeroDetailsAwakeSkin') {
  protected readonly step = { returnPage: 30159, autoFill: false };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTitle.text = App.tr(15102);
    this.btnAwake.label = App.tr(15101);
  }

  override open(id: number, type: number = HeroConst.Details): void {
    super.open(id, type);
    this.scope.tap(this.btnAwake, this.#awake, this);
    for (const button of [this.btnOldTalent, this.btnNewTalent])
      this.scope.tap(button, () => App.ViewMgr.open(TALENTS, this.hero));
    this.set(id);
  }

  /** Shows another general. */
  set(id: number): void {
    this.id = id;
    const { hero, row } = this;
    if (!hero) return;
    const maxLevelText = (star: number) => App.tr2(15103, HeroConfig.hero_star[star]?.levelmax ?? '');
    this.updateMaterial();
    this.labOldName.text = row.name;
    this.labNewName.text = row.wakename;
    this.labOldLv.textFlow = maxLevelText(hero.sr);
    this.labNewLv.textFlow = maxLevelText(hero.sr + 1);
    this.showFigure(this.grpOldMold);
    this.showFigure(this.grpNewMold, row.awakelight);
    this.showPrice();
    this.updateCost();
  }

  #awake(): void {
    const { id, slots } = this;
    const awake = async () => {
      const reply = await HeroProxy.inst().awake(id, slots.text);
      if (reply?.hid === id && this.id === id) App.ViewMgr.open(AWAKENING_RESULT, id);
    };
    if (slots.allFull) payStar(this.price, slots.price, awake);
    else ui.toast(App.tr(15111));
  }
}
