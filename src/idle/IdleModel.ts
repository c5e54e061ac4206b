import { AvatarConfig } from '../common/players/AvatarConfig';
import type { ExpInfo } from '../common/settlement/experience';
import { App } from '../core/App';
import { BaseModel } from '../core/base';
import { contributions, safely } from '../core/contributions';
import { Countdown } from '../core/countdown';
import type { KV } from '../core/kv';
import { merge } from '../core/merge';
import { BATTLE } from '../core/views/screens';
import { HeroConfig } from '../hero/HeroConfig';
import { platform } from '../start/platform';
import { DateUtils, ItemConfig, RewardState, TWO_UNITS } from '../ui';
import { sweepEvent } from './contributions';
import { IdleConfig, type OnlineGiftRow, type StageRow, type StageTaskRow } from './IdleConfig';
import { IdleEvent } from './IdleEvent';

/** Experience of a reward, as the bar of the result screen shows it. */
export interface ExpGain extends ExpInfo {
  /** Experience that the level needs. */
  totalExp: number;
}

const FIELDS = ['oid', 'allPa', 'hft', 'hftx', 'rest', 'free', 'bot', 're', 'cd', 'or', 'nt', 'hol', 'scd'] as const;

/** Changed values of the model, and flags of today's other tasks (`r`). */
export type IdleNews = Partial<Pick<IdleModel, (typeof FIELDS)[number]>> & { r?: Record<number, unknown> };

const CLIPS = ['_stand_u', '_move_u', '_attack_u'];

/** The player's progress in the campaign, and its rewards. */
export class IdleModel extends BaseModel {
  /** The next stage to win, or the last one if all are won. */
  oid = 0;
  /** 1 if all stages are won. */
  allPa = 0;
  /** Regular sweeps that are used and allowed, and how many of these are free. */
  hft = 0;
  hftx = 0;
  free = 0;
  /** Free sweeps that are left. */
  rest = 0;
  /** Ids of claimed rewards: for passed stages, and for time online. */
  re: number[] = [];
  or: number[] = [];
  /** Stage of the last fight, and the won stage until the player has moved on from it. */
  ooid: number | undefined;
  oDragonId: number | undefined;

  readonly #bot = new Countdown();
  readonly #cd = new Countdown();
  readonly #scd = new Countdown();
  readonly #nt = new Countdown();
  readonly #hol = new Countdown();

  // ---- values that change over time --------------------------------------------------------------------------------

  /** Seconds of income in the carriage. Only its display limits them to the capacity. */
  get bot(): number {
    const { value, passed } = this.#bot;
    return value < 0 ? value : value + passed;
  }
  set bot(seconds: number) {
    this.#bot.set(seconds);
  }

  /** Seconds until the next challenge. */
  get cd(): number {
    return this.#cd.left();
  }
  /** Adds a second, because the server's own countdown may end up to a second later. */
  set cd(seconds: number) {
    this.#cd.set(seconds + 1);
  }

  /** Seconds left of the privilege that adds free sweeps. */
  get scd(): number {
    return this.#scd.left();
  }
  set scd(seconds: number) {
    this.#scd.set(seconds);
  }

  /** Seconds until the next gift for time online, and seconds online today. */
  get nt(): number {
    return this.#nt.left();
  }
  set nt(seconds: number) {
    this.#nt.set(seconds);
  }
  get hol(): number {
    return this.#hol.value + this.#hol.passed;
  }
  set hol(seconds: number) {
    this.#hol.set(seconds);
  }

  // ---- the campaign ------------------------------------------------------------------------------------------------

  /** Keeps the stages of a battle that is still open, because the player moves on only after it has closed. */
  override restoreClientState({ ooid, oDragonId }: this): void {
    if (App.ViewMgr.isOpen(BATTLE)) Object.assign(this, { ooid, oDragonId });
  }

  update(news: IdleNews, notify = true): void {
    merge(this, news, { only: FIELDS });
    const { r } = news;
    if (r !== undefined)
      for (const take of contributions.all('onTaskFlags')) safely('to-do flags', () => take(r), undefined);
    if (notify) App.EventMgr.event(IdleEvent.IDLE_REFRESH);
  }

  get stage(): StageRow | undefined {
    return IdleConfig.stage(this.oid);
  }

  /** Whether the last stage of a chapter is won, but the player has not moved to the next chapter yet. */
  get leavesChapter(): boolean {
    const left = IdleConfig.stage(this.oDragonId ?? 0);
    return left !== undefined && this.stage !== undefined && left.chapterid !== this.stage.chapterid;
  }

  /** Whether all stages in the tables are won. */
  get finished(): boolean {
    return Boolean(this.allPa) || IdleConfig.isBeyond(this.oid);
  }

  get stagesPassed(): number {
    return this.allPa ? this.oid : Math.max(0, this.oid - 1);
  }

  canAttack(): boolean {
    const { stage } = this;
    return !this.finished && this.cd <= 0 && stage !== undefined && App.UserData.avatar.level >= stage.openlv;
  }

  // ---- the carriage ------------------------------------------------------------------------------------------------

  /** Whether the carriage is full. The VIP bonus to its capacity does not count here. */
  canGet(): boolean {
    return this.bot >= 60 * IdleConfig.toplimit;
  }

  /** Capacity of the carriage in seconds, including the VIP bonus. */
  get capacity(): number {
    return 60 * (IdleConfig.toplimit + App.UserData.vipModel.getToplimit());
  }

  // ---- sweeps ------------------------------------------------------------------------------------------------------

  /** Returns the price of the next sweep. If it is free, returns `undefined` or an empty list. */
  getSweepCost(): KV[] | undefined {
    const event = sweepEvent();
    if (this.rest > 0 || (event && event.free > 0)) return undefined;
    if (this.hftx > this.hft) return IdleConfig.getSweepCost(this.hft - this.free + 1);
    if (event && event.buy > 0) return IdleConfig.getActivitySweepCost(event.bought + 1);
    return IdleConfig.getSweepCost(this.hftx);
  }

  /** Returns how many sweeps are left today, free and paid ones. */
  getSweepCount(): number {
    const { free = 0, buy = 0 } = sweepEvent() ?? {};
    return this.hftx - this.hft + free + buy;
  }

  isFreeSweep(): boolean {
    return this.getSweepCount() > 0 && !this.getSweepCost()?.length && this.rest > 0;
  }

  /** Whether the next sweep is one that an activity provides. */
  isActivitySweep(): boolean {
    const event = sweepEvent();
    if (!event) return false;
    return event.free > 0 || (this.hftx <= this.hft && event.buy > 0);
  }

  // ---- rewards for stages and time ---------------------------------------------------------------------------------

  hasReached({ target }: StageTaskRow): boolean {
    return target <= this.stagesPassed;
  }

  /** Returns `CAN_GET` if any reward for passed stages can be claimed. */
  getPassDragonState(): RewardState {
    const waits = Object.values(IdleConfig.dragon_task).some(
      task => this.hasReached(task) && !this.re.includes(task.id),
    );
    return waits ? RewardState.CAN_GET : RewardState.CANT_GET;
  }

  giftState({ id, time }: OnlineGiftRow): RewardState {
    if (this.or.includes(id)) return RewardState.GOT;
    return time <= this.hol ? RewardState.CAN_GET : RewardState.CANT_GET;
  }

  getOnlineTime(): string {
    return DateUtils.formatByType(this.hol, TWO_UNITS);
  }

  /** Returns the experience in a reward for display, or `undefined` if there is none. */
  expGain(gains: readonly KV[] | undefined): ExpGain | undefined {
    const exp = gains?.find(({ k }) => k === ItemConfig.resourceIds.exp);
    if (!exp) return undefined;
    const { e: curExp, l: lv } = App.UserData.avatar.avatarInfo;
    return { curExp, lv, totalExp: AvatarConfig.getLevelExp(lv), addExp: exp.v };
  }

  // ---- figures -----------------------------------------------------------------------------------------------------

  /** Tells the platform adapter which figures to keep loaded when it frees others. */
  refreshIdleCacheArray(): void {
    const names = generalModels().flatMap(model => CLIPS.map(clip => model + clip));
    platform.idleCacheArray = [...new Set([...(platform.idleCacheArray ?? []), ...names])];
  }
}

/** Returns the generals of the line-up that other players see. */
function lineUp() {
  const { hero } = App.UserData;
  const places = contributions.all('lineUps')[0]?.shown() ?? {};
  return Object.values(places).flatMap(id => ItemConfig.getItemData(hero.get(id)?.tid ?? 0) ?? []);
}

/** Returns the models of the generals in this line-up. */
export const generalModels = (): string[] => lineUp().flatMap(general => general.idle ?? []);

/** Returns the models of the soldiers from the generals' countries. */
export const soldierModels = (): string[] =>
  lineUp().flatMap(general => HeroConfig.soldier[(general.country ?? 0) - 1] ?? []);

export const idle = (): IdleModel => App.UserData.idle;
