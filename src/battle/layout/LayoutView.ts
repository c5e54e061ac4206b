import { explain } from '../../common/ask';
import { App } from '../../core/App';
import { LoginEvent } from '../../core/LoginEvent';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Group, Image, Label } from '../../engine';
import type { Button } from '../../ui';
import { wideBackdrop } from '../../ui/backdrop';
import { escapeText } from '../../ui/text/escape';
import { BattleUtil } from '../BattleUtil';
import type { BattleLayoutOptions } from '../flow';
import { PLACES } from '../lineUp';
import { mapOf } from '../map';
import { bonusOf, type Formation, JudgeRestrainType } from './JudgeRestrainType';
import type { EnemyGenertrainsModel } from './slots';

/** The screen that describes a formation. */
const DESCRIPTION = 10025;

interface BonusParts {
  icon: Button;
  /** Shown if there is no bonus. */
  none: Label;
  lines: readonly Label[];
}

/** Shows the formation bonus of a side, or a text if there is none. `textId` is the text of one line. */
export function showBonus({ icon, none, lines }: BonusParts, formation: Formation | undefined, textId: number): void {
  icon.bgStr = BattleUtil.getJiBanIcon(formation?.id);
  none.visible = none.includeInLayout = !formation;
  none.textFlow = App.tr2(1416);
  const bonus = bonusOf(formation);
  for (const [index, line] of lines.entries()) {
    line.visible = line.includeInLayout = index < bonus.length;
    if (bonus[index]) line.textFlow = App.tr2(textId, ...bonus[index]);
  }
}

/** Base of the screens that open before a fight. Shows the battlefield with the enemy's line-up. */
export abstract class LayoutView extends BaseUiView {
  declare bg: Image;
  declare btnBack: Button;
  declare btnTip: Button;
  /** Fills the line-up automatically. */
  declare keyBattle: Button;
  /** Starts the fight, or saves the line-up if there is no enemy. */
  declare saveBattle: Button;
  declare enemyCamp: Group;
  /** The enemy's formation bonus: its icon, and the texts up to `restrainHarm0`. */
  declare enemyRestrain: Button;
  declare restrainTitle0: Label;
  declare labelTip0: Label;
  declare restrainlife0: Label;
  declare restrainAttack0: Label;
  declare restrainHarm0: Label;
  /** Combat power of the enemy. */
  declare labelEnemyMilitary: Label;
  declare labelEnemyName: Label;

  #enemyFormation: Formation | undefined;

  constructor() {
    super();
    this.setResGp('release_layout,release_battle_map');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.restrainTitle0.textFlow = App.tr2(1423);
    // A second tap on the button that has opened the view could change the line-up, or start the fight.
    this.keyBattle.needsPause = this.saveBattle.needsPause = true;
  }

  abstract back(): void;
  /** Fills the line-up automatically. */
  abstract keyBattleEvent(): void;
  /** Starts the fight, or saves the line-up. */
  abstract saveBattleEvent(): void;

  override open(..._args: any[]): void {
    super.open();
    const { scope } = this;
    scope.tap(this.btnBack, this.back, this);
    scope.tap(this.keyBattle, this.keyBattleEvent, this);
    scope.tap(this.saveBattle, this.saveBattleEvent, this);
    scope.tap(this.btnTip, () => explain(App.tr(1421), App.tr(1422)));
    scope.tap(this.enemyRestrain, this.#explainEnemyBonus, this);
  }

  /** Closes the editor if the fight is no longer available, for example if the reply to an earlier fight was lost. */
  protected closeIfOver({ isAvailable }: BattleLayoutOptions): boolean {
    const isOver = isAvailable?.() === false;
    if (isOver) this.back();
    return isOver;
  }

  /** Shows the map and the enemy, as long as the fight is available. */
  protected showOpponent(options: BattleLayoutOptions, hidesPower = false): void {
    const { type, layout, data1: enemyHealth, name = '', score = 0 } = options;
    this.scope.on(LoginEvent.LOGIN_END, () => this.closeIfOver(options));
    const map = mapOf(type, true);
    this.bg.source = map;
    wideBackdrop(this.scope, this, BattleUtil.getPcBattleMap(map), this.bg);
    this.showEnemy(layout, enemyHealth);
    this.labelEnemyName.textFlow = App.tr2(1425, escapeText(name));
    this.labelEnemyName.visible = this.labelEnemyName.includeInLayout = name !== '';
    this.labelEnemyMilitary.textFlow = App.tr2(1420, hidesPower ? App.tr(14120) : score);
  }

  protected showEnemy(units: BattleLayoutOptions['layout'] = {}, health: Record<number, number> = {}): void {
    for (const place of PLACES) {
      // The sixth place comes first.
      const slot = (this.enemyCamp.getChildAt(6 - place) as Group).getChildAt(0) as EnemyGenertrainsModel;
      const unit = units[place];
      slot.setPos(place);
      slot.setModelId(unit?.tid ? { ...unit, health: health[place] } : undefined);
    }
    this.#enemyFormation = JudgeRestrainType.EnemyRestrain(units);
    const lines = [this.restrainlife0, this.restrainAttack0, this.restrainHarm0];
    showBonus({ icon: this.enemyRestrain, none: this.labelTip0, lines }, this.#enemyFormation, 1424);
  }

  #explainEnemyBonus(): void {
    if (this.#enemyFormation) App.ViewMgr.open(DESCRIPTION, this.#enemyFormation.id);
    else ui.toast(App.tr(1413), true);
  }
}
