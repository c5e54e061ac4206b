import { type Resonance, ResonanceRow, ResonanceView, resonanceLines } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { RowOf } from '../../core/GameData';
import { JumpUtils, withSkin } from '../../ui';
import { GuoQiConfig, wareIcons } from './GuoQiConfig';
import { GuoQiEvent } from './GuoQiEvent';
import { membersOf } from './GuoQiModel';
import { GuoQiProxy } from './GuoQiProxy';

const DRAW_JUMP = 3602;

/** Row of a pair of treasures. If the player lacks one, the button leads to the draw. */
export class GongMingItemRenderer extends withSkin(ResonanceRow, 'GongMingItemSkin') {
  protected override draw(resonance: Resonance): void {
    super.draw(resonance);
    const lacking = resonance.state === 'lacking';
    const buttonLook = lacking ? ['com_btn_green_png', '#547A36'] : ['com_btn_yellow_png', '#875D33'];
    Object.assign(this.btnWake, {
      label: App.tr(lacking ? 14405 : 1148),
      bgStr: buttonLook[0],
      skColor: buttonLook[1],
    });
    this.btnWake.setStroke();
    this.btnWake.setEnabled(true);
  }
}

/** Pairs of treasures. Once the player has both, their bonus can be activated. */
export class GongMingView extends withSkin(ResonanceView, 'GongMingSkin', 'release_guoqiIcon') {
  protected override readonly dialog = { title: 1191 };
  protected readonly rules = {
    row: GongMingItemRenderer,
    on: [GuoQiEvent.GUOQI_JH, GuoQiEvent.GUOQI_RED, CommEvent.DAOJU_GX],
    rows: () => Object.values(GuoQiConfig.getAllGM()).map(row => this.#resonance(row)),
  };

  #resonance({ id, name, attribute, treasure }: RowOf<'ware_resonance'>): Resonance {
    const { ac, ws } = App.UserData.guoqi.guoqiData;
    const isOwned = (tid: number) => ws.some(ware => ware.tid === tid);
    const members = membersOf(treasure);
    const awake = ac.includes(id);
    const ready = members.every(isOwned);
    return {
      id,
      name,
      state: awake ? 'awake' : ready ? 'ready' : 'lacking',
      members: wareIcons(members, { scale: 0.8 }).map(icon => ({
        ...icon,
        isGray: !awake && !isOwned(icon.itemData.id),
      })),
      lines: resonanceLines(attribute, 1156),
      activate: () => (ready ? GuoQiProxy.inst().jihuo(id) : JumpUtils.jumpToView(DRAW_JUMP)),
    };
  }
}
