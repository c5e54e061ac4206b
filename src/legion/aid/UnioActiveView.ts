import { BattleConfig } from '../../battle/BattleConfig';
import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';
import { ui } from '../../core/ui';
import { Shape } from '../../engine';
import { DialogView, ItemConfig, JumpUtils, listIn, Row, StringUtils, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import type { UnioModel } from '../UnioModel';
import { UnioProxy } from '../UnioProxy';

const unio = (): UnioModel => App.UserData.unio;

interface ActiveTask {
  task: RowOf<'legion_task'>;
  /** How often the player has done the task today. */
  value: number;
}

/** A task that gives activity points, with a link to it. */
export class UnioActiveItemRenderer extends withSkin(Row<ActiveTask>, 'UnioActiveItemRendererSkin') {
  protected draw({ task, value }: ActiveTask): void {
    const { icon, desc, limit, point, linked } = task;
    const done = value >= Number(limit);
    this.imgTip.source = icon;
    this.tip.text = desc;
    this.times.text = App.tr(4016, value, limit);
    this.activeNun.text = App.tr(4017, point);
    this.btnClick.label = App.tr(4015);
    this.btnClick.visible = !done;
    this.imgFinish.visible = done;
    this.scope.tap(this.btnClick, () => void JumpUtils.jumpToView(linked));
  }
}

/** Shows the player's activity points, the bonuses of his activity level, and the tasks that give points. */
export class UnioActiveView extends withSkin(DialogView, 'UnioActiveViewSkin') {
  protected override readonly dialog = { title: 4012, help: { part: 'btnTip', title: 4135, text: 4136 } };
  readonly #ring = new Shape();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.todayActiveTitle.text = App.tr(4006);
    this.weekActiveTitle.text = App.tr(4007);
    this.nextLevelTitle.text = App.tr(4008);
    this.bonuses.textFlow = App.tr2(4009);
    this.getTitle.text = App.tr(4011);
  }

  override open(): void {
    super.open();
    this.groupPro.addChild(this.#ring);
    this.imgPro.mask = this.#ring;
    this.scope.on([UnioEvent.LEGION_PUSH, UnioEvent.LEGION_ACTIVE], this.#draw, this);
    this.scope.tap(this.btnLevelUp, this.#levelUp, this);
    this.#draw();
  }

  #draw(): void {
    const { dayAct = 0, weekAct = 0, actLv = 0, nowAct = 0, taskFinish = {} } = unio().getAct() ?? {};
    const next = UnioConfig.legion_active[actLv + 1];
    this.todayActive.text = String(dayAct);
    this.weekActive.text = String(weekAct);
    this.activeLevel.text = App.tr(4013, actLv);
    this.activeNum.text = next ? `${nowAct}/${next['exp']}` : App.tr(4014);
    this.btnLevelUp.label = App.tr(next ? 4010 : 4014);
    this.btnLevelUp.setBgGray(!next);
    this.btnLevelUp.setRedPoint(unio().unioACtiveRed());
    this.#showBonuses(actLv);
    this.#showReward(pairs(next?.['reward']));
    this.#drawRing(next ? nowAct / next['exp'] : 1);
    const tasks = Object.entries(UnioConfig.legion_task).map(([id, task]) => ({
      task,
      value: taskFinish[Number(id)] ?? 0,
    }));
    listIn<ActiveTask>(this.scope, this.list, { row: UnioActiveItemRenderer }).refreshList(tasks, true);
  }

  /** Shows the bonuses of a level. Before the first level, shows its attributes with the value 0. */
  #showBonuses(level: number): void {
    const bonuses = pairs(UnioConfig.legion_active[level || 1]?.['attribute']);
    const lines = [
      [this.imgBonusesAdd0, this.bonusesAdd0],
      [this.imgBonusesAdd1, this.bonusesAdd1],
    ] as const;
    for (const [index, [picture, label]] of lines.entries()) {
      const { k = 0, v = 0 } = bonuses[index] ?? {};
      const { name = '', icon } = BattleConfig.fight_attribute[k] ?? {};
      picture.source = icon ?? '';
      picture.visible = picture.includeInLayout = Boolean(icon);
      label.text = `${name}+${level ? v : 0}`;
    }
  }

  #showReward(reward: KV[]): void {
    const items = [
      [this.imgNextLevel0, this.nextLevel0],
      [this.imgNextLevel1, this.nextLevel1],
    ] as const;
    for (const [index, [picture, label]] of items.entries()) {
      const item = reward[index];
      picture.visible = label.visible = Boolean(item);
      if (!item) continue;
      picture.source = ItemConfig.getItemIcon(item.k);
      label.text = StringUtils.getResourcesStr(item.v);
    }
  }

  /** Shows the progress to the next level as a ring. */
  #drawRing(share: number): void {
    const radius = this.groupPro.width / 2;
    this.#ring.clear().sector(radius, radius, radius, 360 * share);
    this.imgPro.visible = share > 0;
  }

  #levelUp(): void {
    if (unio().unioACtiveRed()) void UnioProxy.inst().legionActiveReq();
    else ui.toast(App.tr(UnioConfig.legion_active[(unio().getAct()?.actLv ?? 0) + 1] ? 4044 : 4014));
  }
}
