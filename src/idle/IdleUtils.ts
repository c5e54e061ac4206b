import { GameUtils } from '../core/GameUtils';
import type { Reply } from '../core/wire/frame';

const has = (value: unknown): boolean => value !== undefined && value !== null && !Number.isNaN(value);

/** Directions as on a keypad: 7 8 9 away from the player, 1 2 3 towards him. Clip ending and angle in degrees. */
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
  /** A field after a server's body came: what it brought, else what was there, else the default. */
  static check<T>(next: T | null | undefined, old?: T, initial?: T): T | undefined {
    if (has(next)) return next as T;
    return old === undefined ? initial : old;
  }

  static checkResponse(reply: Reply, toast = true): boolean {
    return GameUtils.checkMsg(reply, toast);
  }

  static getRotateSide(x1: number, y1: number, x2: number, y2: number): number {
    const down = y1 < y2;
    if (x1 === x2) return down ? 2 : 8;
    if (x1 < x2) return down ? 3 : 9;
    return down ? 1 : 7;
  }

  static rotate2side(angle: number): number {
    if (angle >= 0 && angle < 45) return 7;
    if (angle >= 135 && angle < 185) return 9;
    if (angle > -45 && angle < 0) return 1;
    if (angle > -135 && angle < -45) return 2;
    if (angle > -185 && angle <= -135) return 3;
    return 8;
  }

  static side2c(side: number): string {
    return (SIDES[side] ?? FRONT)[0];
  }

  static side2rotate(side: number): number {
    return (SIDES[side] ?? FRONT)[1];
  }
}
