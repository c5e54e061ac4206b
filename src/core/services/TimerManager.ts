import { clock } from '../../engine/clock';
import { BaseClass } from '../base';

/** A method of a timer. It receives the time since its last call, in ms. */
type Method = (passed: number) => void;

/** A timer that counts milliseconds or frames. */
class TimerHandler {
  /** When the timer last ran. */
  dealTime = 0;
  /** When it runs next: a time in ms, or the number of a frame. */
  exeTime = 0;
  /** Whether it has been removed. */
  $isDel = false;
  /** Whether it runs only once if it fell behind. */
  skipsMissed = false;

  constructor(
    readonly id: number,
    /** Whether it counts frames. */
    readonly userFrame: boolean,
    readonly delay: number,
    /** Whether it runs until it is removed. */
    readonly repeat: boolean,
    public repeatCount: number,
    readonly method: Method,
    readonly methodObj: unknown,
    readonly complateMethod: (() => void) | undefined,
    readonly complateMethodObj: unknown,
  ) {}
}

/**
 * The game's only scheduler. Time-based timers are paused during a login; frame-based ones are not. A timer that fell
 * behind, as in a hidden tab, runs on every frame until it has caught up. Those of `every` run only once.
 */
export class TimerManager extends BaseClass {
  #handlers = new Map<number, TimerHandler>();
  #hashCount = 0;
  #currFrame = 0;
  #currTime = clock.now;
  #pause = false;

  /** Calls a method every `delay` ms, `repeatCount` times or forever (0). Returns the timer's id. */
  doTimer(
    delay: number,
    repeatCount: number,
    method: Method,
    target: unknown,
    done?: () => void,
    doneTarget?: unknown,
  ) {
    return this.#create(false, delay, repeatCount, method, target, done, doneTarget);
  }

  /** Calls a method every `delay` ms. After a pause of the page, one call makes up for all that were missed. */
  every(delay: number, method: Method, target: unknown): void {
    const id = this.doTimer(delay, 0, method, target);
    if (id) this.#handlers.get(id)!.skipsMissed = true;
  }

  /** Calls a method every `delay` frames. */
  doFrame(
    delay: number,
    repeatCount: number,
    method: Method,
    target: unknown,
    done?: () => void,
    doneTarget?: unknown,
  ) {
    return this.#create(true, delay, repeatCount, method, target, done, doneTarget);
  }

  #create(
    frames: boolean,
    delay: number,
    count: number,
    method: Method,
    target: unknown,
    done?: () => void,
    doneTarget?: unknown,
  ): number | undefined {
    if (delay < 0 || count < 0 || !method) return undefined;
    this.remove(method, target);
    const timer = new TimerHandler(
      ++this.#hashCount,
      frames,
      delay,
      count === 0,
      count,
      method,
      target,
      done,
      doneTarget,
    );
    timer.exeTime = delay + (frames ? this.#currFrame : this.#currTime);
    timer.dealTime = this.#currTime;
    this.#handlers.set(timer.id, timer);
    return timer.id;
  }

  remove(method: Method, target: unknown): void {
    for (const timer of this.#handlers.values()) {
      if (timer.$isDel || timer.method !== method || timer.methodObj !== target) continue;
      timer.$isDel = true;
      return;
    }
  }

  removeByHandler(id: number | undefined): void {
    const timer = this.#handlers.get(id ?? 0);
    if (timer) timer.$isDel = true;
  }

  removeAll(target: unknown): void {
    for (const timer of this.#handlers.values()) if (timer.methodObj === target) timer.$isDel = true;
  }

  setDoTimerPause(pause: boolean): void {
    this.#pause = pause;
  }

  onEnterFrame(): void {
    this.#currFrame++;
    this.#currTime = clock.now;
    const last = this.#hashCount;
    for (const timer of this.#handlers.values()) {
      if (timer.id > last) break;
      if (timer.$isDel) this.#handlers.delete(timer.id);
      else if (this.#pause && !timer.userFrame) continue;
      else if ((timer.userFrame ? this.#currFrame : this.#currTime) >= timer.exeTime) this.#run(timer);
    }
  }

  #run(timer: TimerHandler): void {
    guard(() => timer.method.call(timer.methodObj, this.#currTime - timer.dealTime));
    timer.dealTime = this.#currTime;
    timer.exeTime += timer.delay;
    if (timer.skipsMissed && timer.exeTime < this.#currTime) timer.exeTime = this.#currTime + timer.delay;
    if (timer.repeat) return;
    if (--timer.repeatCount > 0) return;
    // The method may have removed or replaced its own timer, which then must not report its end.
    if (!timer.$isDel && timer.complateMethod) guard(() => timer.complateMethod!.call(timer.complateMethodObj));
    timer.$isDel = true;
  }
}

function guard(call: () => void): void {
  try {
    call();
  } catch (error) {
    console.error(error);
  }
}

interface Deferred {
  target: unknown;
  call: (argument?: any) => void;
  argument: unknown;
}

/** Defers function calls to the next frame, in the order in which they were added. */
export class DelayOptManager extends BaseClass {
  #queue: Deferred[] = [];

  addDelayOptFunction(target: unknown, call: (argument?: any) => void, argument?: unknown): void {
    if (!this.#queue.length) TimerManager.inst().doFrame(1, 1, this.#flush, this);
    this.#queue.push({ target, call, argument });
  }

  #flush(): void {
    const queue = this.#queue;
    this.#queue = [];
    for (const { target, call, argument } of queue) guard(() => call.call(target, argument));
  }
}
