import { BattleConfig } from '../../battle/BattleConfig';
import { App } from '../../core/App';
import { delay, UIEvent } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { ItemConfig } from '../../ui';
import { ActionEvent, type BattleAction } from '../../ui/figure/ModelUnit';
import type { ItemRow } from '../../ui/items/ItemConfig';
import { IdleConst } from '../IdleConst';
import { IdleEvent } from '../IdleEvent';
import { IdleUtils } from '../IdleUtils';
import { IdleBattleUnit } from './IdleBattleUnit';
import { HIT_HEIGHT } from './IdleEffect';
import { ENEMY, IdleUnit, Stack } from './IdleUnit';
import { randomOffset } from './places';

const RADIANS = Math.PI / 180;

/** Soldiers stand in front of their captain: one in the middle, one on each side. */
const AHEAD = 50;
const ASIDE = 40;
/** Soldiers are smaller than generals, so that they do not hide the squads behind them. */
const CAPTAIN_SCALE = 0.86;
const SOLDIER_SCALE = 0.5;

const HIDE_AFTER_MS = 500;
/** Number of countries. In the tables, the enemy's soldiers come after those of the player. */
const COUNTRIES = 4;

const anyOf = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];

/** A general or enemy with three soldiers, who walk, attack and die together. */
export class IdleBatlleTeamUnit extends IdleUnit {
  captain: IdleBattleUnit | undefined;
  /** The three soldiers. */
  childs: IdleBattleUnit[] = [];
  conf: ItemRow | undefined;
  loadCount = 0;
  loadMax = 4;
  /** Id of the player's general; 0 for enemies. */
  id = 0;
  /** Place in the line-up: 1 to 3 in front, 4 to 6 behind. */
  index = 0;
  /** Number of hits until the squad dies. */
  hp = 0;
  /** 1 while the squad is alive, then 2. */
  state = 1;
  target: IdleBatlleTeamUnit | undefined;
  moveing = false;
  atkDistance = 0;
  /** Seconds until the next attack. */
  atkDelay = 0;
  invalidateOrder_ = 0;
  #isResting = false;
  readonly #stack = new Stack(this);

  initModel(item: number | string, type: number): void {
    this.loadCount = 0;
    this.type = type;
    this.conf = ItemConfig.getItemData(item);
    this.captain = this.#addFigure(this.conf?.['idle'], CAPTAIN_SCALE);
    this.captain.on(ActionEvent.ACTION_FINISH, this.onActionComplete, this);
    this.captain.on(ActionEvent.ATK_FINISH, this.onAttack, this);
    const soldier = HeroConfig.soldier[Number(this.conf?.['country'] ?? 1) - 1 + (type === ENEMY ? COUNTRIES : 0)];
    this.childs = [0, 1, 2].map(() => this.#addFigure(soldier, SOLDIER_SCALE));
    this.validateOrder();
  }

  #addFigure(model = '', scale = 1): IdleBattleUnit {
    const figure = this.addChild(Object.assign(new IdleBattleUnit(), { scale }));
    figure.once(UIEvent.COMPLETE, this.onLoadComplete, this);
    figure.initModel(model, this.type);
    return figure;
  }

  onLoadComplete(): void {
    if (++this.loadCount < this.loadMax) return;
    this.emit(UIEvent.COMPLETE);
    this.validateOrder();
  }

  setHp(hits: number): void {
    this.hp = hits;
    this.state = hits > 0 ? 1 : 2;
    this.visible = true;
  }

  setIndex(place: number): this {
    this.index = place;
    return this;
  }

  get alive(): boolean {
    return this.state === 1;
  }

  /** Whether the squad stands behind the others and shoots. */
  isShoot(): boolean {
    return this.index > 3;
  }

  // ---- looks -------------------------------------------------------------------------------------------------------

  get figures(): IdleBattleUnit[] {
    return this.captain ? [this.captain, ...this.childs] : [];
  }

  get action(): BattleAction | undefined {
    return this.captain?.action;
  }

  doAction(action: BattleAction, _?: unknown, force = false): void {
    if (action !== 'move') this.stop();
    for (const figure of this.figures) figure.doAction(action, undefined, force);
    this.updateSide();
    if (force) this.validateOrder();
    else this.invalidateOrder();
  }

  get side(): number {
    return this.captain?.side ?? 2;
  }
  set side(side: number) {
    if (!this.captain || side === this.captain.side) return;
    this.captain.side = side;
    this.updateSide();
    this.validateOrder();
  }

  setSide(side: number): this {
    this.side = side;
    return this;
  }

  /** Turns towards a point. */
  setSideByPoint(x: number, y: number): void {
    this.side = IdleUtils.rotate2side(Math.atan2(this.y - y, this.x - x) / RADIANS);
    this.invalidateOrder();
  }

  updateSide(): void {
    if (this.target && !this.target.alive) this.target = undefined;
    if (this.target) this.setSideByPoint(this.target.x, this.target.y);
  }

  /** Keeps the soldiers in front of their captain, whatever his direction. */
  updateChilds(): void {
    const direction = -IdleUtils.side2rotate(this.side) * RADIANS;
    const [x, y] = [Math.cos(direction), Math.sin(direction)];
    for (const [index, soldier] of this.childs.entries()) {
      const aside = (index - 1) * ASIDE;
      soldier.x = x * AHEAD - y * aside;
      soldier.y = y * AHEAD + x * aside;
      soldier.side = this.side;
    }
  }

  /** Marks the drawing order of the figures as outdated. The next `update()` corrects it. */
  invalidateOrder(): void {
    this.invalidateOrder_++;
  }

  /** Arranges the soldiers, and updates the drawing order: nearer figures are drawn on top. */
  validateOrder(): void {
    this.invalidateOrder_ = 0;
    this.updateChilds();
    this.#stack.sort(this.figures);
  }

  // ---- fighting ----------------------------------------------------------------------------------------------------

  canAction(): boolean {
    return this.atkDelay <= 0;
  }

  attack(other: IdleBatlleTeamUnit): void {
    if (other.type === this.type || !other.alive) return;
    this.target = other;
    this.doAction('attack');
  }

  move(other: IdleBatlleTeamUnit): void {
    this.target = other;
    this.moveing = true;
  }

  stop(): void {
    this.moveing = false;
  }

  /** Called when a blow lands or an arrow is shot. */
  onAttack(): void {
    const { target, battle, conf } = this;
    if (!target) return;
    if (!this.isShoot()) {
      target.hit(1, this);
      return;
    }
    const bullet = battle?.bullet(`${conf?.['bullet']}_attack`);
    bullet?.pos(this.x, this.y - HIT_HEIGHT).setTarget(target);
    bullet?.once(UIEvent.COMPLETE, () => target.hit(1, this), this);
  }

  onActionComplete(): void {
    if (this.action !== 'attack') return;
    this.atkDelay = (anyOf(BattleConfig.hitTime) ?? 0) / 1000;
    this.#isResting = true;
  }

  hit(hits: number, attacker?: IdleBatlleTeamUnit): void {
    const { battle, x, y } = this;
    if (!attacker || !battle || this.hp <= 0) return;
    if (attacker.isShoot())
      battle
        .effect(`${attacker.conf?.['bullet']}_hurt`)
        .setTargetOffset(randomOffset(8), randomOffset(4) - HIT_HEIGHT)
        .pos(x, y);
    else battle.effect('body_hurt').setTargetOffset(0, -HIT_HEIGHT).pos(x, y);
    this.hp -= hits;
    if (this.hp > 0) return;
    this.doAction('die');
    this.state = 2;
    delay(HIDE_AFTER_MS, () => {
      if (!this.alive) this.visible = false;
    });
    App.EventMgr.event(IdleEvent.DRAW_ITEM, { x, y });
    App.EventMgr.event(IdleEvent.DIED);
  }

  // ---- time --------------------------------------------------------------------------------------------------------

  override update(seconds: number): void {
    if (this.moveing) this.#walk(seconds);
    else if (this.#isResting) this.#pause(seconds);
    if (this.invalidateOrder_) this.validateOrder();
  }

  /** Counts down the pause after an attack, then asks for orders once. */
  #pause(seconds: number): void {
    this.atkDelay -= seconds;
    if (this.atkDelay > 0) return;
    this.#isResting = false;
    this.stay();
  }

  #walk(seconds: number): void {
    const { target, x, y } = this;
    if (!target?.alive) {
      this.target = undefined;
      this.doAction('stand');
      return;
    }
    const [dx, dy] = [target.x - x, target.y - y];
    const remaining = Math.hypot(dx, dy);
    if (remaining <= this.atkDistance) {
      this.doAction('stand');
      this.stay();
      return;
    }
    const step = IdleConst.RoleMoveSpeed * seconds;
    this.setSideByPoint(target.x, target.y);
    this.doAction('move');
    this.pos(x + (dx / remaining) * step, y + (dy / remaining) * step);
  }

  /** Reports that the squad is ready for the next order. */
  stay(): void {
    this.emit(ActionEvent.IDLE_BACK2HOME);
  }

  override close(): void {
    App.TimerManager.removeAll(this);
    this.offAll();
    this.stop();
    for (const figure of this.figures) figure.close();
    this.removeFromParent();
    Object.assign(this, { conf: undefined, target: undefined, captain: undefined, childs: [], id: 0 });
    super.close();
  }
}
