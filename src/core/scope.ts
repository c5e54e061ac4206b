import {
  type Dispatcher,
  type Display,
  type Handler,
  type Label,
  stopTweens,
  TouchEvent,
  type Tween,
  type TweenOptions,
  tween,
} from '../engine';
import { App } from './App';
import type { Countdown } from './countdown';
import { screen } from './screen';

type Undo = () => void;

interface CountdownLook {
  /** Text whose slot takes the time; without one the time stands alone. */
  text?: number;
  /** Form of the time. */
  form: number;
  /** At the end the label shows zero, another text, nothing, or what stood there. */
  atZero?: 'zero' | 'hide' | 'keep' | { text: number };
  done?: () => void;
}

/** Everything that is bound for a while, undone together: a view's while it is open, a row's while it is on the stage. */
export class Scope {
  #undo: Undo[] = [];

  /** Ends all that was bound, the last first. */
  clear(): void {
    const undo = this.#undo;
    this.#undo = [];
    for (const call of undo.reverse()) call();
  }

  add(undo: Undo): void {
    this.#undo.push(undo);
  }

  /** An event, or several, of the game's bus. */
  on(names: string | readonly string[], handler: Handler, owner?: unknown): void {
    for (const name of typeof names === 'string' ? [names] : names) this.listen(App.EventMgr, name, handler, owner);
  }

  /** An event of any object. */
  listen(target: Dispatcher | undefined, type: string, handler: Handler, owner?: unknown): void {
    if (!target) return;
    target.on(type, handler, owner);
    this.add(() => target.off(type, handler, owner));
  }

  tap(target: Display | undefined, handler: Handler, owner?: unknown): void {
    this.listen(target, TouchEvent.TAP, handler, owner);
  }

  /** Calls every so many milliseconds; a new timer of the same method replaces the old one. */
  every(ms: number, method: (passed: number) => void, owner?: unknown): void {
    App.TimerManager.doTimer(ms, 0, method, owner);
    this.add(() => App.TimerManager.remove(method, owner));
  }

  after(ms: number, method: () => void, owner?: unknown): void {
    App.TimerManager.doTimer(ms, 1, method, owner);
    this.add(() => App.TimerManager.remove(method, owner));
  }

  frames(count: number, method: () => void, owner?: unknown): void {
    App.TimerManager.doFrame(count, 1, method, owner);
    this.add(() => App.TimerManager.remove(method, owner));
  }

  tween(target: object, options?: TweenOptions): Tween {
    this.add(() => stopTweens(target));
    return tween(target, options);
  }

  /** Goes on with what a promise brings, unless the scope has ended meanwhile. */
  wait<T>(promise: Promise<T>, then: (value: T) => void, owner?: unknown): void {
    let ended = false;
    this.add(() => {
      ended = true;
    });
    promise.then(
      value => {
        if (!ended) then.call(owner, value);
      },
      error => console.error(error),
    );
  }

  /** Keeps a label at the time left. */
  countdown(label: Label, time: Countdown, { text, form, atZero = 'zero', done }: CountdownLook): void {
    const show = () => {
      const left = time.leftMs / 1000;
      if (left <= 0) App.TimerManager.remove(show, label);
      if (left > 0 || atZero === 'zero') {
        const words = screen.duration(left, form);
        label.text = text === undefined ? words : App.tr(text, words);
      } else if (atZero === 'hide') label.visible = false;
      else if (typeof atZero === 'object') label.text = App.tr(atZero.text);
      if (left <= 0) done?.();
    };
    label.visible = true;
    this.every(1000, show, label);
    show();
  }
}
