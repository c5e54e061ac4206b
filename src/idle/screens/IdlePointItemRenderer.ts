import { CAMPAIGN } from '../../battle/BattleModel';
import { BattleProxy } from '../../battle/BattleProxy';
import { prepareFight } from '../../battle/flow';
import { SaveArrayType } from '../../battle/lineUp';
import { App } from '../../core/App';
import type { GameEvent } from '../../core/EventMgr';
import { GameUtils } from '../../core/GameUtils';
import { ui } from '../../core/ui';
import { ItemConfig, Row, withSkin } from '../../ui';
import type { StageRow } from '../IdleConfig';
import { IdleConst, type StageState } from '../IdleConst';
import { IdleEvent } from '../IdleEvent';
import { idle } from '../IdleModel';
import { beforeTokens } from '../tokens';

const { UNPASS, PASSED, CUR } = IdleConst;
const DETAILS = 30203;

const FORTS: Record<StageState, string> = {
  [UNPASS]: 'gj_img_chengcct(1)_png',
  [PASSED]: 'gj_img_chengcct(2)_png',
  [CUR]: 'gj_img_chengcct_png',
};
const STAMP = { source: 'gj_fonts_yitg02_png', width: 78, height: 30 };
const STRIP = 'com_img_hd_png';

const GLOW = 'gjjm_mc_sjpztx';
const CONQUEST = 'gjjm_mc_tbzh';
const MIDDLE = { x: 39, y: 42 };

/** Position of the text: in place of the stage's number, or between the lock and the number. */
const [TEXT_Y, UNDER_LOCK_Y] = [54, 62];

export interface StageNode {
  state: StageState;
  data: StageRow;
  index: number;
}

/** The fort of a stage, one of the chapter's row. The player can challenge the current one. */
export class IdlePointItemRenderer extends withSkin(Row<StageNode>, 'IdlePointItemSkin') {
  /** The last stage whose conquest was shown. Redrawing it does not stop the clip. */
  #conquest = 0;

  get #isLevelReached(): boolean {
    return App.UserData.avatar.level >= this.data.data.openlv;
  }

  protected draw({ state, data, index }: StageNode): void {
    const open = state === PASSED || this.#isLevelReached;
    this.labLevel.text = String(index + 1);
    if (data.id !== this.#conquest) App.MCUtils.removeEffect(this, CONQUEST);
    this.#showState();
    const stamped = state === PASSED;
    Object.assign(this.imgTips, stamped ? STAMP : { source: STRIP, width: NaN, height: NaN });
    this.imgLock.visible = !open;
    this.gTips.y = open ? TEXT_Y : UNDER_LOCK_Y;
    this.gTips.visible = state === PASSED || !open;
    this.labTips.visible = !open;
    this.labTips.textFlow = App.tr2(1333, data.openlv);
    this.scope.tap(this, this.onClick, this);
    this.scope.on(IdleEvent.CLEAR, this.#conquered, this);
    if (state === CUR && open) this.#showSwords();
  }

  /** Shows swords above the fort as soon as the squads have rested. */
  #showSwords(): void {
    const { cd, finished } = idle();
    if (finished) return;
    if (cd > 0) this.scope.after(cd * 1000, this.#showSwords, this);
    else this.scope.clip(this, GLOW, MIDDLE);
  }

  async #conquered({ data: wonStage }: GameEvent<number>): Promise<void> {
    if (wonStage !== this.data.data.id || this.data.state !== PASSED) return;
    this.#conquest = wonStage;
    await App.MCUtils.addUIEffect(this, CONQUEST, MIDDLE.x, MIDDLE.y, 1, this.#showState, this);
    this.#showState();
  }

  /** Shows the state of the fort, which falls only when the clip of its conquest has ended. */
  #showState(): void {
    this.imgState.source = FORTS[this.getChildByName(CONQUEST) ? UNPASS : this.data.state];
  }

  /** Called every second to show how long the squads still rest. */
  updateTime(): void {
    if (this.data?.state !== CUR || !this.#isLevelReached || idle().finished) return;
    const { cd } = idle();
    this.gTips.visible = this.labTips.visible = cd > 0;
    if (cd > 0) this.labTips.text = App.tr(1337, cd);
  }

  onClick(): void {
    const { state, data } = this.data;
    if (state === PASSED) return;
    if (!this.#isLevelReached) ui.toast(App.tr(1332, data.openlv));
    else if (state === UNPASS) App.ViewMgr.open(DETAILS, data.id);
    else if (idle().cd > 0) ui.toast(App.tr(1322));
    else if (!idle().finished) beforeTokens(this.getCurOidTournament(), 'fight', challenge);
  }

  /** Returns the number of commission tokens in the stage's reward. */
  getCurOidTournament(): number {
    return GameUtils.str2kvmap(this.data.data.reward ?? '')[ItemConfig.resourceIds.tournamentCoin] ?? 0;
  }
}

/** Opens the line-up for the current stage. The chosen line-up also marches on the battlefield. */
function challenge(): void {
  const { stage } = idle();
  if (!stage) return;
  prepareFight({
    enemy: { group: stage.monsters },
    lineUpOptions: { type: CAMPAIGN },
    send: hids => {
      App.EventMgr.event(IdleEvent.DRAGON_ATKBOSS_REQ, hids);
      void BattleProxy.inst().fightSaveArrayReq(SaveArrayType.SHOW, hids);
    },
  });
}
