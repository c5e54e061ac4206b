import { VipConst } from '../../account/vip/VipConst';
import { explain } from '../../common';
import { ActivityConst, ActivityIds } from '../../common/activity/ActivityConst';
import { ActivityUtil } from '../../common/activity/ActivityUtil';
import type { ActivityVo } from '../../common/activity/ActivityVo';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import { Rows } from '../../engine';
import { DateUtils, type DialogRules, DialogView, TWO_UNITS, withSkin } from '../../ui';
import { BusinessExchangeItemRenderer, type ExchangeRow } from './BusinessExchangeItemRenderer';

/** Returns the activity that allows more exchanges, if it is running. */
function merchantEvent(): ActivityVo | undefined {
  const id = ActivityIds.BusineseAct;
  if (!ActivityUtil.activityCanOpen(id, false)) return undefined;
  const { actData } = ActivityUtil.getActivityModelById(id) ?? {};
  return actData?.actState === 1 ? actData : undefined;
}

/** Dialog where merchants sell coins for gold, a few times until the next reset. The first row is free. */
export class BusinessExchangeView extends withSkin(DialogView, 'BusinessExchangeViewSkin') {
  protected override readonly dialog: DialogRules = {
    shade: 'bg',
    help: { part: 'btnTip', title: 2811, text: Number(setting('avatar_init', 'tips')) },
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.listExchange.renderer = BusinessExchangeItemRenderer;
  }

  override open(): void {
    super.open();
    const { ACTIVITY_UPDATE_CITYVIEW } = ActivityConst;
    const { EXCHANGE_PUSH, LVCHANGE } = AvatarEvent;
    this.scope.on([EXCHANGE_PUSH, LVCHANGE, VipConst.VIP_LVUP, ACTIVITY_UPDATE_CITYVIEW], this.#load, this);
    this.scope.on(AvatarEvent.EXCHANGE, this.#showRows, this);
    this.scope.tap(this.actBtn, () => explain(App.tr(9409), merchantEvent()?.atmp?.describe ?? ''));
    this.#load();
    this.scope.every(1000, this.#showTime, this);
  }

  #load(): void {
    this.labelIntroduce.text = App.tr(2810, Math.round(100 * App.UserData.vipModel.getExchange()));
    this.actBtn.visible = merchantEvent() !== undefined;
    this.#showTime();
    this.#showRows();
  }

  #showRows(): void {
    this.listExchange.rows = new Rows(Object.values(AvatarConfig.exchange) as ExchangeRow[]);
  }

  #showTime(): void {
    const { avatar } = App.UserData;
    const left = Math.max(0, avatar.exchangeInfo.cd - avatar.getShopLeadTime());
    this.labelTime.text = App.tr(2809, DateUtils.formatByType(left, TWO_UNITS));
  }

  override close(): void {
    this.scope.clear();
    this.listExchange.rows = new Rows();
  }
}
