import { App } from '../../core/App';
import { Rows } from '../../engine';
import { by, type DialogRules, DialogView, RewardState, withSkin } from '../../ui';
import { IdleConfig, type StageTaskRow } from '../IdleConfig';
import { IdleEvent } from '../IdleEvent';
import { idle } from '../IdleModel';
import { IdleProxy } from '../IdleProxy';
import { IdleRewardListItemRenderer, type RewardRow } from './IdleRewardListItemRenderer';

/** Rewards for passed stages. */
export class IdleRewardListView extends withSkin(DialogView, 'IdleRewardSkin') {
  protected override readonly dialog: DialogRules = { title: 4401 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.listReward.renderer = IdleRewardListItemRenderer;
    this.lab4402.textFlow = App.tr2(4402);
  }

  override open(): void {
    super.open();
    this.scope.on([IdleEvent.DRAGON_REWARD_FIN, IdleEvent.IDLE_REFRESH], this.#refresh, this);
    this.#refresh();
  }

  #refresh(): void {
    this.labLv.text = App.tr(4400, idle().stagesPassed);
    const tasks = Object.values(IdleConfig.dragon_task).map(task => this.#row(task));
    const inOrder = by<RewardRow>(
      ({ state }) => state,
      ({ id }) => id,
    );
    this.listReward.rows = new Rows(tasks.sort(inOrder));
  }

  #row(task: StageTaskRow): RewardRow {
    const earned = idle().re.includes(task.id) ? RewardState.GOT : RewardState.CAN_GET;
    return {
      id: task.id,
      text: App.tr(4406, task.target),
      state: idle().hasReached(task) ? earned : RewardState.CANT_GET,
      d: task,
      callback: id => void IdleProxy.inst().reward(id),
    };
  }

  override close(): void {
    this.scope.clear();
    this.listReward.rows = new Rows();
  }
}
