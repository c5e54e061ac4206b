import { classes } from '../engine/classes';

interface Pooled {
  ObjectPoolKey?: string;
}

/** A screen's worth; beyond it, idle objects only take memory. */
const MOST_IDLE = 64;

const idle = new Map<string, Pooled[]>();

/** Used objects by class name. Whoever gives one back has it reset. */
export class ObjectPool {
  static pop<T = any>(className: string): T {
    const object: Pooled | undefined = idle.get(className)?.pop() ?? classes.create(className);
    if (object) object.ObjectPoolKey = className;
    return object as T;
  }

  static push(object: object): void {
    const key = (object as Pooled).ObjectPoolKey;
    if (!key) return;
    const waiting = idle.get(key) ?? [];
    idle.set(key, waiting);
    if (waiting.length < MOST_IDLE && !waiting.includes(object)) waiting.push(object);
  }
}
