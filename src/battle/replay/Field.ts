import { App } from '../../core/App';
import { type Display, Group, Rect, UIEvent } from '../../engine';
import { BattleEvent } from '../BattleEvent';
import { BattleUtil } from '../BattleUtil';
import type { FightActorRef, FightTreasure, FightUnit } from '../report';
import { BattleUnit, DIE_FINISH } from './BattleUnit';
import { burst } from './bursts';
import type { Run } from './Run';

/** Type of an actor that is a state treasure. */
const TREASURE = 2;
/** Opacity of the shade that covers the units without a part in a skill. */
const SHADE = 0.5;
const DARKEN_MS = 300;

const DUST = 'zd_mc_yanchen';
/** When a dying unit drops its weapon, how long the weapon falls, and where it lands beside the unit's feet. */
const DROP = { wait: 40, ms: 85, x: 34, y: -4, turn: -220 };

/** The units by place. The report has attackers and defenders; the player's own side is drawn at the bottom. */
export class Field {
  /** The side of the report that is drawn as the player's own. */
  ownSide = 1;
  readonly #units = new Map<string, BattleUnit>();
  /** Blinking figures and weapons of fallen units, by place. */
  readonly #fallen = new Map<string, Display[]>();
  readonly #shade = Object.assign(new Rect(NaN, NaN, 0, SHADE), { visible: false, includeInLayout: false });
  /** Holds what lies on the ground. Adding or removing children of the layer itself would reset the drawing order. */
  readonly #ground = Object.assign(new Group(), { includeInLayout: false });
  /** Restores the drawing order. */
  #restack = (): void => {};

  constructor(
    private readonly layer: Group,
    private readonly run: Run,
  ) {
    // Covers a stage of any size.
    Object.assign(this.#shade, { x: -2000, y: -1000, width: 4720, height: 3280 });
    layer.addChild(this.#shade);
    layer.addChild(this.#ground);
  }

  /** Converts a side of the report to the side as drawn: 1 is the player's own. */
  sideOf(s: number): 1 | 2 {
    return s === this.ownSide ? 1 : 2;
  }

  #key = ({ s, p, t }: FightActorRef): string => `${this.sideOf(s)}_${t === TREASURE ? 'ware' : 'pos'}${p}`;

  at(who: FightActorRef): BattleUnit | undefined {
    return this.#units.get(this.#key(who));
  }

  // ---- entering and leaving ----------------------------------------------------------------------------------------

  clear(): void {
    for (const unit of this.#units.values()) unit.removeFromParent();
    this.#units.clear();
    this.#fallen.clear();
    // Units that fell last may still be fading.
    for (const figure of this.#figures) figure.removeFromParent();
    this.#ground.removeChildren();
  }

  enter(s: number, unit: FightUnit): BattleUnit {
    return this.#placeUnit({ s, p: unit.p, t: 1 }, new BattleUnit().initData(this.run, this.sideOf(s), unit));
  }

  enterTreasure(who: FightActorRef, treasure: FightTreasure): BattleUnit {
    return this.#placeUnit(who, new BattleUnit().initTreasure(this.run, this.sideOf(who.s), treasure));
  }

  /** Puts a unit on its place, and removes the unit that was there. */
  #placeUnit(who: FightActorRef, unit: BattleUnit): BattleUnit {
    const key = this.#key(who);
    this.#units.get(key)?.removeFromParent();
    for (const remains of this.#fallen.get(key) ?? []) remains.removeFromParent();
    this.#fallen.delete(key);
    this.#units.set(key, unit);
    this.layer.addChild(unit);
    this.#restack();
    unit.once(DIE_FINISH, () => {
      if (this.#units.get(key) !== unit) return;
      this.#units.delete(key);
      if (unit.dead) this.#fall(key, unit);
      App.EventMgr.event(BattleEvent.DIE_FINISH, this.standing(1).length);
    });
    return unit;
  }

  /** Raises dust where a unit falls. Its weapon stays there until another unit takes the place. */
  #fall(key: string, unit: BattleUnit): void {
    const { feet, middle, munit } = unit;
    void burst(this.run, this.#ground, DUST, feet);
    unit.once(UIEvent.REMOVED, () => this.#restack());
    const relic = munit.relic();
    this.#fallen.set(key, relic ? [unit, relic] : [unit]);
    if (!relic) return;
    const { scaleX, scaleY } = munit;
    Object.assign(relic, { ...middle, scaleX, scaleY, rotation: DROP.turn, visible: false, includeInLayout: false });
    this.#ground.addChildAt(relic, 0);
    this.run
      .tween(relic)
      .wait(BattleUtil.getSpeedTime(DROP.wait))
      .set({ visible: true })
      .to({ x: feet.x + DROP.x, y: feet.y + DROP.y, rotation: 0 }, BattleUtil.getSpeedTime(DROP.ms));
  }

  /** Removes a treasure after its turn. */
  leave(who: FightActorRef): void {
    const unit = this.at(who);
    unit?.emit(DIE_FINISH);
    unit?.removeFromParent();
  }

  /** Returns the living generals of one side as drawn. */
  standing(side: number): BattleUnit[] {
    return [...this.#units].filter(([key]) => key.startsWith(`${side}_pos`)).map(([, unit]) => unit);
  }

  get all(): BattleUnit[] {
    return [...this.#units.values()];
  }

  health(side: number): number {
    return this.standing(side).reduce((sum, { u }) => sum + u.hp, 0);
  }

  // ---- drawing order -----------------------------------------------------------------------------------------------

  /** Everything in the layer but shade and ground. */
  get #figures(): Display[] {
    return this.layer.children.filter(child => child !== this.#shade && child !== this.#ground);
  }

  /** Draws the units from far to near, without the shade. */
  layerUnits(): void {
    this.#restack = () => this.layerUnits();
    this.#shade.visible = false;
    const depth = (unit: Display) => (unit instanceof BattleUnit ? unit.home.y : 0);
    const figures = this.#figures.sort((a, b) => depth(a) - depth(b));
    this.layer.stackAs([this.#shade, this.#ground, ...figures]);
  }

  /** Draws a unit on top. If targets are given, the shade covers everything except them and the unit. */
  raise(actor?: BattleUnit, targets?: (BattleUnit | undefined)[]): void {
    this.#restack = () => this.raise(actor, targets);
    const figures = this.#figures;
    // A unit may have left since the order was set.
    const lit = [...(targets ?? [])]
      .reverse()
      .concat(actor)
      .filter(unit => unit && figures.includes(unit)) as BattleUnit[];
    const rest = figures.filter(figure => !lit.includes(figure as BattleUnit));
    this.#shade.visible = targets !== undefined;
    this.layer.stackAs([this.#ground, ...rest, this.#shade, ...new Set(lit)]);
  }

  /** Darkens the field except for these units. */
  darken(lit: BattleUnit[]): void {
    this.raise(undefined, lit);
    this.#shade.alpha = 0;
    this.run.tween(this.#shade).to({ alpha: 1 }, DARKEN_MS);
  }
}
