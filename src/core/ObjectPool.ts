import { classes } from '../engine/classes';

interface Pooled {
  ObjectPoolKey?: string;
}

/** Maximum number of idle objects of a class, enough for one screen. */
const MAX_IDLE = 64;

const idle = new Map<string, Pooled[]>();

/** Pool of reusable objects by class name. The caller resets an object before passing it to `push()`. */
export class ObjectPool {
  static pop<T = any>(className: string): T {
    const object: Pooled | undefined = idle.get(className)?.pop() ?? classes.create(className);
    if (object) object.ObjectPoolKey = className;
    return object as T;
  }

  static push(object: object): void {
    const key = (object as Pooled).ObjectPoolKey;
    if (!key) return;
    const pool = idle.get(key) ?? [];
    idle.set(key, pool);
    if (pool.length < MAX_IDLE && !pool.includes(object)) pool.push(object);
  }
}
