import { ActivityConst } from '../../../common/activity/ActivityConst';
import { ask, closeQuestion } from '../../../common/ask';
import { App } from '../../../core/App';
import { LoginEvent } from '../../../core/LoginEvent';
import { ObjectPool } from '../../../core/ObjectPool';
import type { Scope } from '../../../core/scope';
import { ui } from '../../../core/ui';
import { clock, Finger, type Label, resources, TouchEvent } from '../../../engine';
import { type Button, DialogView, UIUtils, withSkin } from '../../../ui';
import {
  type Collision,
  DragonBoatEvent,
  DragonBoatProxy,
  dragonBoat,
  type Finish,
  type Move,
  type Race,
  RESULT_VIEW,
  type Skill,
} from './activity';
import { BOAT_Y, Course, LEFT, laneOf, RIGHT } from './Course';
import { DragonBoatConfig } from './DragonBoatConfig';
import { type Change, type DragonBoatHpItemRenderer, OBSTACLE_CLIPS } from './drift';
import { RIVER, RIVER_SIZE } from './places';
import { Stream } from './Stream';

const START_X = (LEFT + RIGHT) / 2;
const COUNTDOWN_MS = 3000;
const LANE_REPORT_MS = 2000;
const HIT_REPORT_MS = 500;
const FLOAT_GAP_MS = 100;
/**
 * Where rising numbers begin, as an offset from the boat's centre, and how far they move sideways. Items appear above
 * the boat, and health on the side towards the middle of the river.
 */
const RISING = { item: { from: -45, by: 0 }, right: { from: 60, by: 40 }, left: { from: -190, by: -40 } };
const HP_WIDTH = 180;
/** Effects of hits: a collected item, and lost health. */
const [GAINED, LOST] = [1, 2];
const [BOAT, GUIDE, WATER, HEALING] = ['lz_mc_lz', 'zyhd_mc_ydlz', 'lz_db_shuimian_01', 'lzs_db_jiaxue_01'];
/** Pictures that must be loaded before the race starts, unless that takes longer than `LOADING_MS`. */
const PRELOADED = [...RIVER, ...[BOAT, ...OBSTACLE_CLIPS].flatMap(name => [`${name}_json`, `${name}_png`])];
const LOADING_MS = 5000;
/** Numbers of the skills that have effects of their own. */
const [SHIELD, BLESSING, REPAIR] = [1, 3, 4];
/** Effects around the boat by skill. */
const AURAS: Record<number, string> = { [SHIELD]: 'lz_mc_buff_wd', [BLESSING]: 'lz_mc_buff_zf' };

const { BOAT_START, BOAT_MOVE_PUSH, BOAT_COLLIDE, BOAT_USE_SKILL } = DragonBoatEvent;

/**
 * Screen of a race. The server controls the river, the speed and the boat's health. The client steers the boat and
 * detects hits.
 */
export class DragonBoatGameView extends withSkin(DialogView, 'DragonBoatGameSkin') {
  protected override readonly dialog = { title: 12627, backdrop: false };
  #course!: Course;
  readonly #stream = new Stream();
  readonly #finger = new Finger(
    this,
    event => this.#steer(event),
    () => {},
  );
  /** Horizontal distance between the finger and the boat. */
  #offset = 0;
  #x = START_X;
  /** How many tries the player had when the race was requested. Undefined before that. */
  #triesBefore?: number;
  #isOver = false;
  #isDisconnected = false;
  /** Time of the last update. */
  #lastUpdate = 0;
  /** Hits that have not been reported yet: distance and lane. */
  #hits: { x: number; y: number }[] = [];
  /** Times since the last reports of hits and of the lane, and the cooldown of the skills, in ms. */
  #sinceHitReport = 0;
  #sinceLaneReport = 0;
  #cooldown = 0;
  /** Bindings of the steering hint, and of the effects around the boat. */
  readonly #guide = this.scope.child();
  #auras: Record<number, Scope> = {};

  get #race(): Race | undefined {
    return dragonBoat.data.game;
  }

  /** Whether the server has started the race. Until then, the boat waits endlessly. */
  get #hasBegun(): boolean {
    return Number.isFinite(this.#course.wait);
  }

  override open(): void {
    super.open();
    const { scope } = this;
    this.lbStr.textFlow = App.tr2(12605);
    // `grpDjs` is the countdown. `imgNoTouch` covers the river until the race starts.
    this.lbSkillUse.visible = this.grpDjs.visible = false;
    this.imgNoTouch.visible = this.grpHelp.visible = true;
    this.#triesBefore = undefined;
    this.#isOver = this.#isDisconnected = false;
    this.#sinceHitReport = 0;
    this.#lastUpdate = clock.now;
    this.#hits = dragonBoat.model.hitList = [];
    this.itemTalk.begin(scope);
    this.#auras = {};
    this.#setCooldown(0);
    this.#moveBoat(START_X);
    this.#showEffects();
    this.#resetCourse(undefined, Number.POSITIVE_INFINITY);
    scope.onEnd(() => this.#stream.clear());
    this.#listen();
    this.#prepare();
  }

  #prepare(): void {
    const loading = this.scope.child();
    const request = () => {
      loading.clear();
      this.#request();
    };
    loading.after(LOADING_MS, request);
    loading.wait(Promise.all(PRELOADED.map(name => resources.load(name))), request);
  }

  #request(): void {
    this.#triesBefore = dragonBoat.data.cn;
    void DragonBoatProxy.inst().boatStartReq();
  }

  #showEffects(): void {
    const { scope } = this;
    scope.clip(this.grpPlayer, BOAT, { x: -296, y: -230, index: 0 });
    scope.skeleton(this.grpShow, WATER, { x: 320, y: 100, layer: 1, playNum: 0, animationName: 'bf' });
    this.#guide.clip(this.grpHelp, GUIDE, { x: 20, y: -45 });
    this.imgHelp.alpha = 0.35;
    this.#guide.tween(this.imgHelp, { loop: true }).to({ alpha: 1 }, 370).to({ alpha: 0.35 }, 380);
  }

  #listen(): void {
    const { scope } = this;
    App.TimerManager.doFrame(1, 0, this.#update, this);
    scope.onEnd(() => App.TimerManager.remove(this.#update, this));
    scope.on(BOAT_START, this.#start, this);
    scope.on(BOAT_MOVE_PUSH, ({ data }) => this.#isOver || this.#move(data));
    scope.on(BOAT_COLLIDE, ({ data }) => this.#isOver || this.#collide(data));
    scope.on(BOAT_USE_SKILL, ({ data }) => this.#isOver || this.#useSkill(data));
    scope.on(LoginEvent.DO_SOCKET_CLOSE, () => {
      this.#isDisconnected = true;
    });
    scope.on(LoginEvent.LOGIN_END, this.#resume, this);
    scope.on(ActivityConst.ACTIVITY_UPDATE_CITYVIEW, this.#endWithActivity, this);
    for (const part of [this.grpTouch, this.imgNoTouch]) scope.listen(part, TouchEvent.BEGIN, this.#touch, this);
    scope.onEnd(() => this.#finger.letGo());
    for (const [index, { button }] of this.#skills.entries())
      scope.tap(button, () => void DragonBoatProxy.inst().boatUseSkillReq(index + 1));
  }

  // ---- start and end ------------------------------------------------------------------------------------------------

  #start(): void {
    if (!this.#race) return;
    this.#resetCourse(this.#race, COUNTDOWN_MS);
    this.grpDjs.visible = true;
    this.#drawCountdown();
    this.#showState();
    this.#sinceLaneReport = 0;
  }

  #drawCountdown(): void {
    const { wait } = this.#course;
    this.lbDjs.text = String(Math.ceil(wait / 1000));
    if (wait) return;
    this.#guide.clear();
    this.grpDjs.visible = this.imgNoTouch.visible = this.grpHelp.visible = false;
  }

  /** Advances the race by the elapsed time, however long the last frame took. */
  #update(): void {
    const ms = clock.now - this.#lastUpdate;
    this.#lastUpdate = clock.now;
    if (this.#isOver) return;
    for (const thing of this.#course.advance(ms, this.#x)) {
      this.#hits.push({ x: thing.distance, y: thing.lane });
      this.#stream.hit(thing);
    }
    this.#stream.flow();
    if (this.grpDjs.visible) this.#drawCountdown();
    this.#sinceHitReport += ms;
    if (this.#sinceHitReport >= HIT_REPORT_MS) this.#reportHits();
    this.#sinceLaneReport += ms;
    if (this.#sinceLaneReport >= LANE_REPORT_MS) this.#reportLane();
    this.itemTalk.advance(ms);
    if (this.#cooldown > 0) this.#setCooldown(this.#cooldown - ms);
  }

  #reportHits(): void {
    this.#sinceHitReport = 0;
    if (!this.#hits.length || this.#isDisconnected) return;
    const hits = this.#hits.splice(0).map(({ x, y }) => `${x}:${y}`);
    void DragonBoatProxy.inst().boatCollideReq(hits.join(';'));
  }

  #reportLane(): void {
    this.#sinceLaneReport = 0;
    if (!this.#isDisconnected && this.#hasBegun) DragonBoatProxy.inst().boatReportReq(laneOf(this.#x));
  }

  /** Continues the race after a reconnect, with the boat where the server has it. */
  #resume(): void {
    this.#isDisconnected = false;
    if (this.#isOver || this.#triesBefore === undefined) return;
    const race = this.#race;
    if (!race && !this.#hasBegun && dragonBoat.data.cn === this.#triesBefore) {
      // The race has cost no try, so its request was lost before it reached the server.
      this.#request();
      return;
    }
    if (!race) {
      ui.toast(App.tr(12630));
      this.#leave();
      return;
    }
    dragonBoat.model.hitList = this.#hits;
    if (!this.#hasBegun) {
      this.#start();
      return;
    }
    // A distance of 0 means that the countdown still runs, so no speed is set.
    this.#move({ sp: race.mt && race.sp });
    // Keeps the things that were hit meanwhile, because the server does not know the hits yet.
    this.#stream.addThings(race.map, { keepsKnown: true });
    this.#showState();
  }

  /** Ends the race if the activity was removed. The server replies with the result. */
  #endWithActivity(): void {
    if (this.#isOver || this.#isDisconnected || dragonBoat.model.isExist) return;
    this.#stop();
    DragonBoatProxy.inst().endRace();
  }

  #finish(finish: Finish): void {
    this.#stop();
    App.ViewMgr.open(RESULT_VIEW, finish);
  }

  #stop(): void {
    this.#isOver = true;
    this.lbHp.text = '0';
    this.imgHp.width = 0;
    closeQuestion();
  }

  #leave(): void {
    super.closeSelf();
  }

  /** Leaves the race after a confirmation. The player keeps what was reached. */
  override closeSelf(): void {
    if (this.#isOver || this.#triesBefore === undefined) {
      this.#leave();
      return;
    }
    this.scope.onEnd(closeQuestion);
    ask(App.tr(12624), () => {
      this.#leave();
      DragonBoatProxy.inst().endRace();
    });
  }

  // ---- messages of the server ---------------------------------------------------------------------------------------

  /** Handles new parts of the river (`addMap`), the speed (`sp`), and the result at the end (`fin`). */
  #move({ addMap, sp = 0, fin }: Move): void {
    this.#update();
    const mt = this.#showDistance();
    // Adds the distance covered while the message was waiting in the queue.
    this.#course.follow(mt + (this.#course.speed * App.MsgCenter.waited) / 1000);
    this.#stream.removePassed();
    this.#stream.addThings(addMap);
    this.#course.speed = sp;
    if (fin) this.#finish(fin);
  }

  /** Shows the effects of hits (`cvo`), or the result if the boat was destroyed. */
  #collide({ end, cvo = [] }: Collision): void {
    if (end) {
      this.#finish(end);
      return;
    }
    // Items rise from the boat, because toasts in the middle of the screen would cover the river.
    for (const [index, { ety, v }] of cvo.filter(({ ety }) => ety === LOST || ety === GAINED).entries())
      this.#float({ isAdd: ety === GAINED, isItem: ety === GAINED, num: v }, index);
    this.#showState();
  }

  /** Shows the effects of a skill (`sty`): the cooldown of all skills (`scd`), and removed obstacles (`rm`). */
  #useSkill({ scd = 0, sty, rm = [] }: Skill): void {
    const [shieldSeconds = 0, blessingSeconds = 0, healed = 0] = DragonBoatConfig.numbers('skillData');
    this.#setCooldown(scd);
    if (sty === SHIELD) this.#showAura(sty, shieldSeconds);
    if (sty === BLESSING) this.#showAura(sty, blessingSeconds);
    for (const { k, v } of rm) {
      const place = { distance: k, lane: v };
      if (this.#course.take(place)) this.#stream.hit(place);
    }
    if (sty === REPAIR) {
      this.scope.skeleton(this.grpPlayer, HEALING, { x: 40, y: 100, playNum: 1, animationName: 'bf' });
      this.#float({ isAdd: true, num: healed });
    }
    this.#showState();
    this.itemTalk.say(DragonBoatConfig.words('skillTalk')[sty - 1]);
  }

  // ---- steering and effects -----------------------------------------------------------------------------------------

  #touch(event: TouchEvent): void {
    if (this.#finger.following) return;
    this.#offset = event.stageX - this.#x;
    this.#finger.follow(event);
  }

  /** Steers the boat. Before the start, this only sets the offset of the finger. */
  #steer({ stageX }: TouchEvent): void {
    if (this.imgNoTouch.visible) this.#offset = stageX - this.#x;
    else this.#moveBoat(Math.max(LEFT, Math.min(RIGHT, stageX - this.#offset)));
  }

  #moveBoat(x: number): void {
    this.#x = this.grpPlayer.x = this.grpPTouch.x = x;
  }

  get #skills(): { button: Button; left: Label }[] {
    // Shield, fire, blessing and repair.
    const { btnWD, btnZD, btnZF, btnHX, lbWD, lbZD, lbZF, lbHX } = this;
    const labels = [lbWD, lbZD, lbZF, lbHX];
    return [btnWD, btnZD, btnZF, btnHX].map((button, index) => ({ button, left: labels[index]! }));
  }

  /** Shows the common cooldown of all skills. */
  #setCooldown(ms: number): void {
    const toggles = ms > 0 !== this.#cooldown > 0;
    this.#cooldown = Math.max(0, ms);
    for (const { button, left } of this.#skills) {
      left.text = String(Math.floor(this.#cooldown / 1000));
      left.visible = ms > 0;
      if (toggles) UIUtils.setGrayFilter(button, ms > 0);
    }
  }

  /** Shows the distance and the collected items. Returns the distance in metres. */
  #showDistance(): number {
    const { mt, on } = this.#race ?? { mt: 0, on: 0 };
    this.lbMm.text = `${Math.floor(mt)}m`;
    this.lbGet.text = String(Math.floor(on));
    return mt;
  }

  /** Shows the health and the remaining uses of the skills. */
  #showState(): void {
    const { hp, use } = this.#race ?? { hp: 0, use: {} as Race['use'] };
    this.#showDistance();
    this.lbHp.text = String(hp);
    this.imgHp.width = (HP_WIDTH * hp) / Number(DragonBoatConfig.getInitValue('blood'));
    for (const [index, { button }] of this.#skills.entries()) button.label = String(use[index + 1] ?? 0);
  }

  #showAura(skill: number, seconds: number): void {
    this.#auras[skill]?.clear();
    const aura = this.scope.child();
    this.#auras[skill] = aura;
    aura.clip(this.grpPlayer, AURAS[skill]!, { x: -296, y: -220, index: 1 });
    aura.after(seconds * 1000, () => aura.clear());
  }

  /** Shows a rising number. Several appear one after the other. */
  #float(change: Change, turn = 0): void {
    const scope = this.scope.child();
    scope.after(turn * FLOAT_GAP_MS, () => {
      const number = ObjectPool.pop<DragonBoatHpItemRenderer>('DragonBoatHpItemRenderer');
      const { from, by } = change.isItem ? RISING.item : this.#x > START_X ? RISING.left : RISING.right;
      const y = RIVER_SIZE.height - BOAT_Y - 50;
      this.grpItem.addChild(Object.assign(number, { data: change, x: this.#x + from, y }));
      scope.onEnd(() => {
        number.removeFromParent();
        ObjectPool.push(number);
      });
      scope
        .tween(number)
        .wait(100)
        .to({ x: number.x + by, y: y - 110 }, 500)
        .call(() => scope.clear());
    });
  }

  #resetCourse(race: Race | undefined, wait: number): void {
    const [rate = 1] = DragonBoatConfig.numbers('changeRate');
    this.#course = new Course(this.grpPTouch, rate, { at: race?.mt, x: this.#x, wait });
    this.#stream.reset(this.#course, race?.map, this);
  }
}
