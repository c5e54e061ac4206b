import { ExpeditionConfig } from '../../city/halls/ExpeditionConfig';
import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { invites, isRunning, isWaiting } from './dailyReminders';
import { type ChoreRow, PlayOpenConfig } from './PlayOpenConfig';
import { PlayOpenConst } from './PlayOpenConst';

export type TimeOfDay = [hour: number, minute: number, second: number];

/** 1 is to be done, 2 as well but the player has been there, 3 is not shown. */
export type ChoreState = 1 | 2 | 3;

export interface Chore {
  data: ChoreRow;
  t: ChoreState;
}

const LIST = 67;
/** Among those visited: the panel itself. */
const PANEL = 0;

/** What runs today, and what is left to do. */
export class PlayOpenModel extends BaseModel {
  /** The server's word on lines of the list. */
  ptRed: Record<number, unknown> = {};
  /** Lines that the player has followed in this login. */
  playTaskRed: Record<number, boolean> = {};
  /** Today's modes, by system, with the times at which they begin. */
  showOpenIds: Record<string, TimeOfDay[]> = {};
  /** 0 outside the free part of the tutorial, 1 when it has just begun, then 2. */
  isNoForceGuide = 0;
  #needCheck: boolean | undefined;

  override restoreDailyState({ playTaskRed }: this): void {
    this.playTaskRed = playTaskRed;
  }

  changePtRed(flags: Record<number, unknown>): void {
    Object.assign(this.ptRed, flags);
  }

  changeShowOpenId(system: number, times: TimeOfDay[], add: unknown): void {
    const icon = ExpeditionConfig.open_base[system]?.icon;
    if (icon === undefined || icon === -1 || Boolean(add) === system in this.showOpenIds) return;
    if (add) this.showOpenIds[system] = times;
    else delete this.showOpenIds[system];
    App.EventMgr.event(PlayOpenConst.PLAYOPEN_SHOW_PLAY_CHANGE);
  }

  getSystemStateByOpenId(system: number): boolean {
    return isRunning(system);
  }

  /** Today's modes that the player may enter. */
  get openModes(): number[] {
    return Object.keys(this.showOpenIds)
      .map(Number)
      .filter(system => GameUtils.systemCanOpen(system, false));
  }

  /** What the closed panel calls out: a mode that runs (1, or its system), something to do (2), or suggestions (3). */
  getMsShowSt(withId = false): number {
    const mode = this.openModes.find(system => isRunning(system) && invites(system));
    if (mode !== undefined) return withId ? mode : 1;
    const chores = this.getBaseList(1);
    if (chores.some(({ t }) => t === 1)) return 2;
    return chores.length ? 3 : 0;
  }

  getBaseRed(): boolean {
    return this.getBaseList(1).some(({ t }) => t === 1);
  }

  getBaseList(first: number): Chore[] {
    if (!GameUtils.systemCanOpen(LIST, false)) return [];
    return Object.values(PlayOpenConfig.base)
      .filter(row => row.first === first)
      .map(data => ({ data, t: this.getPlayTaskType(data.subtype) }))
      .filter(({ t }) => t !== 3);
  }

  /** Lines that hide each other in a circle do not: `judged` are those asked for already. */
  getPlayTaskType(subtype: number, judged: readonly number[] = []): ChoreState {
    const row = PlayOpenConfig.getBase(subtype);
    if (!GameData.readyNotify || !row || judged.includes(subtype)) return 3;
    if (row.openid && !GameUtils.systemCanOpen(row.openid, false)) return 3;
    const hiders = String(row.hide ?? '')
      .split(';')
      .map(Number)
      .filter(Boolean);
    if (hiders.some(other => this.getPlayTaskType(other, [...judged, subtype]) !== 3)) return 3;
    if (!isWaiting(subtype)) return 3;
    return this.playTaskRed[subtype] ? 2 : 1;
  }

  get panelUsed(): boolean {
    return Boolean(this.playTaskRed[PANEL]);
  }

  usePanel(): void {
    this.playTaskRed[PANEL] = true;
  }

  /** The closed panel's red dot. */
  get needCheck(): boolean {
    if (this.#needCheck === undefined && App.UserData.avatar.avatarInfo.fl) return true;
    return this.getBaseRed() || Boolean(this.#needCheck);
  }
  set needCheck(needed: boolean) {
    this.#needCheck = needed;
  }
}
