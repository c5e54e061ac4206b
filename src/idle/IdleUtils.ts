import { ask } from '../common';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import type { Reply } from '../core/wire/frame';
import { resources } from '../engine';
import { GuideUtil } from '../guide/GuideUtil';
import { BATTLEFIELD_JUMP, ItemConfig, JumpUtils } from '../ui';
import { figureSheets } from '../ui/figure/sheets';
import { idle } from './IdleModel';

/** Tile sets for wide displays, by the picture of the chapter's road. */
const WIDE_TILE_SETS: Record<string, string> = { gj_bg_kxhcj02_jpg: '90002', gj_bg_kxhcj04_jpg: '90003' };

const isPresent = (value: unknown): boolean => value !== undefined && value !== null && !Number.isNaN(value);

/** Directions as on a keypad; 7, 8 and 9 face away. Each has a clip ending and an angle: 0° is left, 90° is up. */
const SIDES: Record<number, [clip: string, degrees: number]> = {
  1: ['ld', -45],
  2: ['d', -90],
  3: ['rd', -135],
  4: ['l', 0],
  6: ['r', 180],
  7: ['lu', 45],
  8: ['u', 90],
  9: ['ru', 135],
};
const FRONT = SIDES[2]!;

export class IdleUtils {
  /** Returns the new value of a field. If it is missing, returns the old value, or the initial one if there is none. */
  static check<T>(next: T | null | undefined, old?: T, initial?: T): T | undefined {
    if (isPresent(next)) return next as T;
    return old === undefined ? initial : old;
  }

  static checkResponse(reply: Reply, toast = true): boolean {
    return GameUtils.checkMsg(reply, toast);
  }

  /** Returns the diagonal or vertical direction from one point to another. */
  static getRotateSide(x1: number, y1: number, x2: number, y2: number): number {
    const down = y1 < y2;
    if (x1 === x2) return down ? 2 : 8;
    if (x1 < x2) return down ? 3 : 9;
    return down ? 1 : 7;
  }

  /** Returns the direction for an angle in degrees. */
  static rotate2side(angle: number): number {
    if (angle >= 0 && angle < 45) return 7;
    if (angle >= 135 && angle < 185) return 9;
    if (angle > -45 && angle < 0) return 1;
    if (angle > -135 && angle < -45) return 2;
    if (angle > -185 && angle <= -135) return 3;
    return 8;
  }

  /** Returns the ending of the clips for a direction. */
  static side2c(side: number): string {
    return (SIDES[side] ?? FRONT)[0];
  }

  /** Returns the angle of a direction in degrees. */
  static side2rotate(side: number): number {
    return (SIDES[side] ?? FRONT)[1];
  }

  // ---- the idle battlefield ----------------------------------------------------------------------------------------

  /** Files of figures that have left the battlefield. The next chapter frees them, unless they are in use again. */
  static readonly MODEL_RES: string[] = [];

  static recordIdleRes(models: readonly string[] = []): void {
    for (const file of models.flatMap(model => [`${model}_json`, `${model}_png`]))
      if (!IdleUtils.MODEL_RES.includes(file)) IdleUtils.MODEL_RES.push(file);
  }

  /** Releases the files in `MODEL_RES` that are not in use. */
  static destroyIdle(): void {
    const free = IdleUtils.MODEL_RES.splice(0).filter(file => !figureSheets.isHeld(file));
    for (const file of free) if (resources.release(file)) console.log('delete idle res', file);
  }

  static getPcIdleMap(road: string): string {
    return WIDE_TILE_SETS[road] ?? '90001';
  }

  /** Estimates the number of commission tokens in the carriage. */
  static getCurIldeTournament(): number {
    const { stage, bot = 0, capacity } = App.UserData.find('idle') ?? {};
    const token = ItemConfig.resourceIds.tournamentCoin;
    const perMinute = GameUtils.str2kvmap(stage?.income ?? '')[token] ?? 0;
    const minutes = Math.floor(Math.min(Math.max(0, bot), capacity ?? 0) / 60);
    const bonus = App.UserData.vipModel.getProfit().find(({ k }) => k === token)?.v ?? 0;
    return minutes * perMinute * (1 + Math.max(0, bonus));
  }

  /** Tells a returning player that the carriage is full. */
  static carriageFullTips(): void {
    if (idle().bot < idle().capacity || !GuideUtil.finishRedPointMission()) return;
    ask(App.tr(1342), () => void JumpUtils.jumpToView(BATTLEFIELD_JUMP));
  }
}
