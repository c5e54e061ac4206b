import { App } from '../../core/App';
import type { GameEvent } from '../../core/EventMgr';
import { ui } from '../../core/ui';
import { SHARED_GENERAL } from '../../core/views/screens';
import { Rows } from '../../engine';
import { DialogView, ItemConfig, Row, StringUtils, withSkin } from '../../ui';
import { UnioEvent } from '../UnioEvent';
import { ownGeneral } from './ownGeneral';
import type { OwnGeneralsState } from './types';
import { UnioBattleProxy } from './UnioBattleProxy';

/** One of the player's generals, with his remaining health. */
export class UnioBattleHeroItemRenderer extends withSkin(
  Row<OwnGeneralsState['sh'][number]>,
  'UnioBattleHeroItemRendererSkin',
) {
  protected draw({ uid, hid: type, lv, star, hp }: OwnGeneralsState['sh'][number]): void {
    const fallen = hp <= 0;
    const itemData = ItemConfig.getItemData(type)!;
    this.icon.data = { itemData, lv, star, isShowStar: true, isBottom: false, popItemTips: false, isGray: fallen };
    this.bar.labelFunction = value => `${Math.floor(value)}%`;
    Object.assign(this.bar, { maximum: 100, value: 100 * hp });
    this.labelShow.text = fallen ? App.tr(7339) : '';
    this.scope.tap(this, () => {
      const general = ownGeneral(uid);
      if (general) App.ViewMgr.open(SHARED_GENERAL, general);
      else ui.toast(App.tr(7854));
    });
  }
}

/** Shows the state of the player's generals in the war. */
export class UnioBattleCampStateView extends withSkin(DialogView, 'UnioBattleCampStateViewSkin') {
  protected override readonly dialog = { title: 7313, closeButtons: ['btnSure'] };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnSure.label = App.tr(7314);
    this.list.renderer = UnioBattleHeroItemRenderer;
  }

  override open(): void {
    super.open();
    this.scope.on(UnioEvent.CROSS_LEGION_MY_STATE, this.#draw, this);
    this.scope.load(() => UnioBattleProxy.inst().crossLegionMyStateReq());
  }

  #draw({ data: { thp: totalHealth, sc: power, sh: generals } }: GameEvent<OwnGeneralsState>): void {
    this.labelXunLiang.textFlow = App.tr2(totalHealth ? 7316 : 7315, Math.floor(100 * totalHealth));
    this.labelZhanLi.textFlow = App.tr2(7317, StringUtils.getResourcesStr(power));
    this.list.rows = new Rows(generals);
  }
}
