import { BaseClass } from '../base';

const DEGREES = 180 / Math.PI;

export class MathUtils extends BaseClass {
  toFixed(value: number, digits: number): number {
    return Number(value.toFixed(digits));
  }

  getDistance(x1: number, y1: number, x2: number, y2: number): number {
    return Math.hypot(x2 - x1, y2 - y1);
  }

  /** Returns an integer from min to max, both included. */
  randInt(min: number, max: number): number {
    return min + Math.floor(Math.random() * (max - min + 1));
  }

  randomNum(min: number, max: number): number {
    return min + Math.random() * (max - min);
  }

  randomArray<T>(list: readonly T[]): T {
    return list[this.randInt(0, list.length - 1)]!;
  }

  /** Returns the direction from the first point to the second one, in radians. */
  getRadian2(x1: number, y1: number, x2: number, y2: number): number {
    return Math.atan2(y2 - y1, x2 - x1);
  }

  /** Converts radians to degrees. */
  getAngle(radian: number): number {
    return radian * DEGREES;
  }

  /** Returns the point at this distance from another one, in a direction in radians. */
  getRadianPos(x: number, y: number, radian: number, distance: number): { x: number; y: number } {
    return { x: x + Math.cos(radian) * distance, y: y + Math.sin(radian) * distance };
  }

  /** Works like `getRadianPos()`, with the direction in degrees. */
  getAngelPos(x: number, y: number, angle: number, distance: number): { x: number; y: number } {
    return this.getRadianPos(x, y, angle / DEGREES, distance);
  }
}
