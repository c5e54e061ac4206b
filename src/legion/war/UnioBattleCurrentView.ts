import { BattleConfig } from '../../battle/BattleConfig';
import { payFor } from '../../common';
import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import { ui } from '../../core/ui';
import type { Label } from '../../engine';
import { ItemConfig, listIn, Row, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import { TabPopup } from './TabPopup';
import { Phase } from './types';
import type { UnioBattleModel } from './UnioBattleModel';
import { showPastTurns } from './UnioBattlePrepareView';
import { UnioBattleProxy } from './UnioBattleProxy';

/** Value of `type` for attributes that are not percentages. */
const PLAIN_NUMBER = 1;
const CLOCK_FORMAT = 1;

const war = (): UnioBattleModel => App.UserData.unioBattle;

/** A buff for the player's generals, paid with war points. */
export class UnioBattleAttributeItemRenderer extends withSkin(
  Row<{ id: number }>,
  'UnioBattleAttributeItemRendererSkin',
) {
  protected draw({ id }: { id: number }): void {
    const { desc = '', price = 0, icon = '' } = UnioConfig.legionwar_buff[id] ?? {};
    this.labelTip.text = desc;
    this.imgSpend.source = setting('legionwar_init', 'parmIcon');
    this.labelSpend.text = String(price);
    this.imgTip.source = icon;
    this.scope.tap(this, () => void UnioBattleProxy.inst().crossLegionBuyBuffReq(id));
  }
}

/** Shows the next turn: its countdown, and the buffs for it. */
export class UnioBattleCurrentView extends withSkin(TabPopup, 'UnioBattleCurrentViewSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnRight.visible = false;
  }

  override open(): void {
    super.open();
    const { CROSS_LEGION_BUY_BUFF, CROSS_LEGION_REFRESH_BUFF, CROSS_LEGION_BUFF_PUSH } = UnioEvent;
    const { CROSS_LEGION_NEXTTIME_PUSH, CROSS_LEGION_LOAD_DATA, CROSS_LEGION_STATE_PUSH } = UnioEvent;
    this.scope.on([CROSS_LEGION_BUY_BUFF, CROSS_LEGION_REFRESH_BUFF, CROSS_LEGION_BUFF_PUSH], this.#draw, this);
    this.scope.on([CROSS_LEGION_NEXTTIME_PUSH, CROSS_LEGION_LOAD_DATA, CROSS_LEGION_STATE_PUSH], this.#draw, this);
    this.scope.tap(this.btnLeft, () => showPastTurns());
    this.scope.tap(this.btnRefresh, this.#refresh, this);
    this.#draw();
  }

  #draw(): void {
    const { unioBattleInfo: { p = 0, turn = 0 } = {}, turns } = war();
    this.scope.every(1000, this.#tick, this);
    this.#tick();
    this.btnLeft.visible = Boolean(turns[turn - 1]);
    this.imgJiFen.source = setting('legionwar_init', 'parmIcon');
    this.labelJiFen.text = String(p);
    this.#showAttributes();
    this.#showBuffs();
  }

  #tick(): void {
    const { st, unioBattleInfo, isRunning, turnBegins, phaseEnds } = war();
    const countsToTurn = isRunning && unioBattleInfo?.ld !== undefined && unioBattleInfo.tcd !== undefined;
    this.labelTitle.visible = countsToTurn || st === Phase.SIGN_UP;
    const time = countsToTurn ? turnBegins : phaseEnds;
    const left = ui.duration(time.leftMs / 1000, CLOCK_FORMAT);
    this.labelTitle.textFlow = countsToTurn ? App.tr2(7311, left, unioBattleInfo?.turn) : App.tr2(7371, left);
    if (time.left() && this.labelTitle.visible) return;
    App.TimerManager.remove(this.#tick, this);
    if (countsToTurn) showPastTurns();
  }

  #showAttributes(): void {
    const attributes = setting('legionwar_init', 'buffId').split(';').map(Number);
    for (const [index, label] of (this.groupAttribute.children as Label[]).entries()) {
      const id = attributes[index] ?? 0;
      const { type, name } = BattleConfig.fight_attribute[id] ?? {};
      const value = war().buat(id);
      label.text = type === PLAIN_NUMBER ? App.tr(7340, name, value) : App.tr(7309, name, Math.round(value * 100));
    }
  }

  /** Shows the buffs, or the reason why there are none. Defeated players cannot buy any. */
  #showBuffs(): void {
    // `ft` tells whether the player takes part, `rd` whether buffs are available, and `bf` which ones.
    const { unioBattleInfo: { ft, rd, bf = [] } = {}, self } = war();
    const alive = (self?.hp ?? 0) > 0;
    this.labelWait.text = App.tr(ft ? (alive ? 7306 : 7343) : this.#waitText);
    this.groupBuff.visible = Boolean(ft && rd && alive);
    this.waiting.visible = !this.groupBuff.visible;
    if (!this.groupBuff.visible) return;
    const { k, v } = war().refreshPrice;
    this.imgSpend.source = ItemConfig.getItemIcon(k);
    this.labelSpend.text = App.tr(7310, v);
    const list = listIn(this.scope, this.buffs, { row: UnioBattleAttributeItemRenderer, across: true, gap: 16 });
    list.refreshList(bf.map(id => ({ id })));
  }

  get #waitText(): number {
    if (war().st === Phase.SIGN_UP) return 7369;
    return war().unioBattleInfo?.ld ? 7344 : 7370;
  }

  #refresh(): void {
    payFor(war().refreshPrice, { pay: () => UnioBattleProxy.inst().crossLegionRefreshReq() });
  }
}
