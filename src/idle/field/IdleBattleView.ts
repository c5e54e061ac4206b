import { BattleConfig } from '../../battle/BattleConfig';
import { PLACES } from '../../battle/lineUp';
import { App } from '../../core/App';
import { GameEvent } from '../../core/EventMgr';
import { GameData } from '../../core/GameData';
import { Scope } from '../../core/scope';
import { BATTLE } from '../../core/views/screens';
import { Component, clock, type Point, stopTweens, type Tween, tween, UIEvent } from '../../engine';
import { lineUps } from '../../hero/contributions';
import { ActionEvent } from '../../ui/figure/ModelUnit';
import { withSkin } from '../../ui/withSkin';
import { IdleConfig } from '../IdleConfig';
import { IdleEvent } from '../IdleEvent';
import { idle } from '../IdleModel';
import { IdleUtils } from '../IdleUtils';
import { IdleBatlleTeamUnit } from './IdleBatlleTeamUnit';
import type { IdleCarriageView } from './IdleCarriageView';
import { IdleBulletEffect, IdleEffect } from './IdleEffect';
import { ENEMY, type IdleUnit, MINE, Stack } from './IdleUnit';
import { Landscape } from './Landscape';
import {
  attackRanges,
  CARRIAGE_AHEAD,
  CARRIAGE_REST,
  distance,
  ENEMY_ENGAGE,
  ENGAGE,
  GATHER,
  MARCH,
  READY,
  TARGET_ORDER,
} from './places';

/** Distance and duration of the scrolling while enemies appear. The road moves as fast as they do. */
const SCROLL_DISTANCE = 600;
const SCROLL_MS = 2300;
/** Distance of the scrolling while the squads return to their places. */
const RETURN_DISTANCE = 352;
/** Distance above their places at which enemies wait, out of sight. */
const HIDDEN_OFFSET = 600;
/** Exclamation mark above the squad that challenges the enemies, and its height above the squad's feet. */
const CHALLENGE_MARK = 'com_mc_thk_gth';
const MARK_HEIGHT = 80;
/** Places by preference for the squad with this mark. */
const CHALLENGERS = [2, 1, 3, 5, 4, 6];

/** Number of unused effects that are kept of each kind. A fight seldom needs more at a time. */
const EFFECTS_KEPT = 8;

/** Argument of `clear()`: removes the player's squads too. */
const KEEP_NOTHING = true;

const CONQUERED = 'gjjm_mc_tgkm';
const OUT_OF_CHAPTER_Y = 304;
const MARCH_OUT_MS = 1200;

/** Screen whose carriage moves with the squads. */
export interface FieldHost {
  carriage: IdleCarriageView;
}

/**
 * The idle battlefield: the player's squads march, fight a wave of enemies, collect the loot, and march on. It runs
 * only in the client, and on a time of its own that advances with each frame. So after the page was asleep, it
 * continues where it was.
 */
export class IdleBattleView extends withSkin(Component, 'IdleBattleSkin') {
  main: FieldHost | undefined;
  curChapterId = 0;
  atkDistance: [front: number, back: number] = attackRanges();
  /** Whether a wave is being fought, which pauses all other movements. */
  isFighting = false;
  diedCount = 0;
  invalidateOrder_ = 0;
  readonly #landscape = new Landscape(this);
  readonly #scope = new Scope();
  /** Tweens that run on the battlefield's time. */
  #tweens: Tween[] = [];
  /** Steps of the current wave. */
  #sequence: Tween | undefined;
  /** Time of the last `update()` in ms; `undefined` while the battlefield is paused. */
  #lastUpdate: number | undefined;
  readonly #stack = new Stack(this.gFight);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.gbg.visible = this.gPos.visible = false;
    for (const layer of [this.bg, this.near1, this.near2, this.weather])
      layer.on(UIEvent.COMPLETE, this.onResize, this);
  }

  setMain(main: FieldHost): void {
    this.main = main;
  }

  /** Binds the events again, because a reopened screen is the same object. */
  open(): void {
    this.#scope.clear();
    this.#scope.on(GameEvent.GAME_RESIZE, this.onResize, this);
    this.#scope.on(IdleEvent.DIED, this.onDied, this);
    this.#scope.on(IdleEvent.CLEAR_CHAPTER, this.clearChapter, this);
    this.#scope.on(IdleEvent.DRAGON_INTOCHAPTER_FIN, this.intoChapter, this);
    this.#showLandscape();
  }

  close(): void {
    this.#scope.clear();
    this.clear(KEEP_NOTHING);
  }

  reset(): void {
    this.gbg.visible = false;
    this.clear(KEEP_NOTHING);
    this.next();
  }

  onResize(): void {
    this.#landscape.fit();
  }

  get bgY(): number {
    return this.#landscape.offset;
  }
  set bgY(offset: number) {
    this.#landscape.scroll(offset);
  }

  // ---- units -------------------------------------------------------------------------------------------------------

  effect(name: string): IdleEffect {
    return this.#reuse(IdleEffect, name).setEffect(name);
  }

  bullet(name: string): IdleBulletEffect {
    return this.#reuse(IdleBulletEffect, name).setEffect(name);
  }

  /** Returns an unused effect of this kind, or a new one. */
  #reuse<T extends IdleEffect>(kind: new (field: IdleBattleView) => T, name: string): T {
    const unused = this.filter().find(unit => unit instanceof kind && unit.isUnused && unit.effect === name);
    return (unused as T | undefined) ?? this.addObject(new kind(this));
  }

  addObject<T extends IdleUnit>(unit: T): T {
    this.gFight.addChild(unit);
    this.changed();
    return unit;
  }

  /** Called when a unit has been added or removed. */
  changed(): void {
    this.#stack.forget();
    this.validateOrder();
  }

  filter(...types: number[]): IdleUnit[] {
    const units = this.gFight.children as readonly IdleUnit[];
    return units.filter(({ type }) => !types.length || types.includes(type));
  }

  #squads(...types: number[]): IdleBatlleTeamUnit[] {
    return this.filter(...types) as IdleBatlleTeamUnit[];
  }

  getPoint(type: number, place: number): Point {
    const { x, y } = this.gPos.getChildByName(`${type === MINE ? 's' : 'e'}${place}`)!;
    return { x, y };
  }

  getAttackDistance({ index }: IdleBatlleTeamUnit): number {
    return this.atkDistance[index < 4 ? 0 : 1];
  }

  invalidateOrder(): void {
    this.invalidateOrder_++;
  }

  validateOrder(): void {
    this.invalidateOrder_ = 0;
    this.#stack.sort(this.filter());
  }

  // ---- time --------------------------------------------------------------------------------------------------------

  getTween(target: object): Tween {
    const unit = target as Partial<IdleUnit>;
    const chain = tween(target, { paused: true, onStep: () => unit.battle?.invalidateOrder() });
    this.#tweens.push(chain);
    return chain;
  }

  /** Advances the battlefield, by the length of a regular frame at most. */
  update(): void {
    const now = clock.now;
    const last = this.#lastUpdate;
    // A battle that the player has started covers the battlefield and pauses it.
    this.#lastUpdate = App.ViewMgr.isOpen(BATTLE) ? undefined : now;
    if (last === undefined || this.#lastUpdate === undefined) return;
    const seconds = Math.min(Math.max(0, now - last) / 1000, 1 / clock.frameRate) * BattleConfig.speed;
    this.#landscape.drift(seconds);
    if (!this.isFighting) for (const chain of [...this.#tweens]) chain.advance(1000 * seconds);
    for (const unit of this.filter()) unit.update(seconds);
    if (this.invalidateOrder_) this.validateOrder();
  }

  /** Moves everything to its target at once. */
  #finishTweens(): void {
    for (const chain of this.#tweens) if (chain !== this.#sequence) chain.jump();
    this.#tweens = this.#sequence ? [this.#sequence] : [];
  }

  // ---- a wave ------------------------------------------------------------------------------------------------------

  /** Shows the chapter's road. The old one stays until the player has moved on to the next chapter. */
  #showLandscape(): void {
    const chapter = IdleConfig.stage(idle().oDragonId ?? idle().oid)?.chapterid ?? 0;
    if (this.curChapterId && chapter !== this.curChapterId) IdleUtils.destroyIdle();
    this.curChapterId = chapter;
    this.#landscape.show(IdleConfig.dragon_chapter[chapter]?.mapres ?? '');
  }

  next(): void {
    this.#showLandscape();
    const lineUp = lineUps().shown();
    const takenPlaces = this.#squads(MINE).map(({ index }) => index);
    for (const place of PLACES) {
      const hero = App.UserData.hero.get(lineUp[place] ?? 0);
      if (hero && !takenPlaces.includes(place)) this.#addSquad(hero.tid, MINE, place).id = hero.id;
    }
    const foes = IdleConfig.getNpcs(idle().stage?.id ?? 0) ?? {};
    for (const [place, npc] of Object.entries(foes)) if (npc > 0) this.#addSquad(npc, ENEMY, Number(place));
    this.start();
  }

  #addSquad(item: number, type: number, place: number): IdleBatlleTeamUnit {
    const squad = new IdleBatlleTeamUnit().setBattle(this).setIndex(place);
    squad.once(UIEvent.COMPLETE, this.onComplete, this);
    squad.initModel(item, type);
    squad.side = type === MINE ? 8 : 2;
    const { x, y } = this.getPoint(type, place);
    squad.pos(x, type === MINE ? y : y - HIDDEN_OFFSET);
    return this.addObject(squad);
  }

  /** Called when a squad has loaded. Restarts its action, so that figures that loaded late join in. */
  onComplete({ target }: { target: IdleBatlleTeamUnit }): void {
    const { action = 'stand' } = target;
    if (action === 'stand' || action === 'move') target.doAction(action, undefined, true);
  }

  start(): void {
    const [least = 0, most = 0] = IdleConfig.wavesTime;
    const marchMs = Math.max(0, Math.floor(1000 * (least + Math.random() * (most - least))) - 600);
    const returnMs = 1000 * IdleConfig.cameraTime;
    const steps: [after: number, step: () => void][] = [
      [0, () => this.#resetSquads()],
      [500, () => this.#startMarch()],
      [1000, () => this.#scroll((marchMs * SCROLL_DISTANCE) / SCROLL_MS, marchMs)],
      [marchMs, () => this.#showEnemies()],
      [1700, () => this.#takePositions()],
      [600, () => this.#showChallenge()],
      [2000, () => this.#engage()],
      [300, () => this.#startFight()],
      [2000, () => this.#collectLoot()],
      [600, () => this.#returnToPlaces(returnMs)],
      [returnMs, () => this.main?.carriage.set('stand')],
      [1000, () => this.#nextWave()],
    ];
    this.#sequence = this.getTween(this);
    for (const [after, step] of steps) this.#sequence.wait(after).call(step);
    App.TimerManager.doFrame(1, 0, this.update, this);
  }

  #scroll(pixels: number, ms: number): void {
    this.getTween(this).to({ bgY: this.bgY + pixels }, ms);
  }

  #moveCarriage({ x, y }: Point, ms: number, action: 'stand' | 'move'): void {
    const { carriage } = this.main ?? {};
    if (!carriage) return;
    this.getTween(carriage).to({ x, y }, ms);
    carriage.set(action);
  }

  #moveSquads(squads: IdleBatlleTeamUnit[], to: Record<number, Point>, ms: number): void {
    for (const squad of squads) this.getTween(squad).to({ ...to[squad.index]! }, ms);
  }

  #resetSquads(): void {
    const { deathNum } = BattleConfig;
    for (const squad of this.#squads(MINE, ENEMY)) {
      const isMine = squad.type === MINE;
      const { x, y } = this.getPoint(squad.type, squad.index);
      squad.doAction('stand');
      squad.pos(x, isMine ? y : y - HIDDEN_OFFSET);
      // The player's squads never die here.
      squad.setHp(isMine ? Number.MAX_VALUE : (deathNum[Math.floor(Math.random() * deathNum.length)] ?? 1));
      squad.atkDistance = this.getAttackDistance(squad);
    }
    const { carriage } = this.main ?? {};
    carriage?.pos(CARRIAGE_REST.x, CARRIAGE_REST.y);
    carriage?.set('stand');
    this.validateOrder();
  }

  #startMarch(): void {
    for (const squad of this.#squads(MINE)) squad.doAction('move');
    this.#moveSquads(this.#squads(MINE), MARCH, 1000);
    this.#moveCarriage(CARRIAGE_AHEAD, 1000, 'move');
  }

  #showEnemies(): void {
    this.#scroll(SCROLL_DISTANCE, SCROLL_MS);
    for (const foe of this.#squads(ENEMY)) this.getTween(foe).to({ y: this.getPoint(ENEMY, foe.index).y }, SCROLL_MS);
  }

  #takePositions(): void {
    this.#moveSquads(this.#squads(MINE), READY, 600);
    for (const squad of this.#squads(MINE)) squad.doAction('stand');
    this.#moveCarriage(CARRIAGE_REST, 600, 'stand');
  }

  #showChallenge(): void {
    const occupied = this.#squads(MINE).map(({ index }) => index);
    const challenger = CHALLENGERS.find(place => occupied.includes(place));
    if (!challenger) return;
    const { x, y } = READY[challenger]!;
    this.effect(CHALLENGE_MARK).pos(x, y - MARK_HEIGHT);
  }

  #engage(): void {
    for (const squad of this.#squads(MINE, ENEMY)) squad.doAction('move');
    this.#moveSquads(this.#squads(MINE), ENGAGE, 300);
    this.#moveSquads(this.#squads(ENEMY), ENEMY_ENGAGE, 300);
  }

  #startFight(): void {
    this.#finishTweens();
    for (const squad of this.#squads(MINE, ENEMY)) {
      squad.on(ActionEvent.IDLE_BACK2HOME, this.fighting, this);
      squad.doAction('stand');
    }
    this.fighting();
  }

  #collectLoot(): void {
    App.EventMgr.event(IdleEvent.ALL_GET);
    const squads = this.#squads(MINE);
    this.#moveSquads(squads, GATHER, 600);
    for (const squad of squads) {
      const { x, y } = GATHER[squad.index]!;
      squad.target = undefined;
      squad.setSideByPoint(x, y);
      squad.doAction('move', undefined, true);
    }
  }

  #returnToPlaces(ms: number): void {
    this.#finishTweens();
    for (const squad of this.#squads(MINE)) {
      this.getTween(squad).to(this.getPoint(MINE, squad.index) as { x: number; y: number }, ms);
      squad.side = 8;
      squad.doAction('stand', undefined, true);
    }
    this.#scroll(RETURN_DISTANCE, ms);
    this.#moveCarriage(CARRIAGE_REST, ms, 'move');
  }

  #nextWave(): void {
    this.clear();
    this.next();
  }

  // ---- the fight ---------------------------------------------------------------------------------------------------

  /** Gives every squad its next order, until no enemy is left. */
  fighting(): void {
    this.isFighting = true;
    const squads = this.#squads(MINE, ENEMY);
    for (const squad of squads) {
      const aim = this.getAttackObject(squad, squads);
      if (!aim) continue;
      if (distance(squad, aim) > this.getAttackDistance(squad)) squad.move(aim);
      else if (squad.canAction()) squad.attack(aim);
    }
    if (!squads.some(({ type, alive }) => type === ENEMY && alive)) this.isFighting = false;
  }

  getAttackObject(squad: IdleBatlleTeamUnit, squads: readonly IdleBatlleTeamUnit[]): IdleBatlleTeamUnit | undefined {
    if (!squad.alive) return undefined;
    const foes = squads.filter(({ type, alive }) => alive && type !== squad.type);
    for (const place of TARGET_ORDER[squad.index] ?? []) {
      const aim = foes.find(({ index }) => index === place);
      if (aim) return aim;
    }
    return undefined;
  }

  /** The carriage plays its attack clip when the first enemy dies. */
  onDied(): void {
    if (++this.diedCount === 1) this.main?.carriage.set('attack');
  }

  // ---- between the waves -------------------------------------------------------------------------------------------

  /** Ends the wave. Squads whose generals are still in the line-up stay for the next one. */
  clear(keepNothing = false): void {
    App.TimerManager.removeAll(this);
    for (const chain of this.#tweens) stopTweens(chain.target);
    this.#tweens = [];
    this.#sequence = this.#lastUpdate = undefined;
    const kept = !keepNothing && GameData.readyNotify ? lineUps().shown() : {};
    const effects: Record<string, number> = {};
    const isKept = (unit: IdleUnit): boolean => {
      if (unit instanceof IdleBatlleTeamUnit) return unit.type === MINE && kept[unit.index] === unit.id;
      if (keepNothing || !(unit instanceof IdleEffect)) return false;
      unit.remove();
      effects[unit.effect] = (effects[unit.effect] ?? 0) + 1;
      return effects[unit.effect]! <= EFFECTS_KEPT;
    };
    for (const unit of this.filter().reverse()) if (!isKept(unit)) unit.close();
    this.#stack.forget();
    this.isFighting = false;
    this.diedCount = 0;
  }

  // ---- a new chapter -----------------------------------------------------------------------------------------------

  /** Lets the squads march out of the chapter that has been won. Meanwhile, `gbg` shows the conquest. */
  clearChapter(): void {
    this.gbg.visible = true;
    this.#scope.clip(this.gbg, CONQUERED, { x: this.gbg.width / 2 - 1, y: 226, times: 1 });
    this.clear();
    const gap = this.getPoint(MINE, 5).y - this.getPoint(MINE, 2).y;
    for (const squad of this.#squads(MINE)) {
      const { x, y } = this.getPoint(MINE, squad.index);
      squad.pos(x, y);
      squad.side = 8;
      squad.doAction('move');
      tween(squad).to({ y: OUT_OF_CHAPTER_Y + (squad.isShoot() ? gap : 0) }, MARCH_OUT_MS);
    }
    const { carriage } = this.main ?? {};
    carriage?.pos(CARRIAGE_REST.x, CARRIAGE_REST.y);
    carriage?.set('stand');
  }

  intoChapter(): void {
    this.reset();
  }
}
