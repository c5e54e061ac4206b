import { Texture } from 'pixi.js';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import {
  Armature,
  ArmatureEvent,
  Clip,
  type ClipData,
  clock,
  delay,
  FRAME_EVENT,
  Rect,
  readClips,
  Stage,
  stopTweens,
  TouchEvent,
  type Tween,
  type TweenOptions,
  tween,
  UIEvent,
} from '../index';

let stage: Stage;

beforeEach(() => {
  stage = new Stage();
});

describe('frame', () => {
  test('runs its steps in order, and limits animations to 100 ms', () => {
    const order: string[] = [];
    const log =
      (name: string) =>
      (ms = 0) =>
        void order.push(`${name} ${ms}`);
    clock.onLayout(log('layout'));
    clock.beforeDraw(log('before'));
    delay(100, () => order.push('delay'));
    clock.animate(log('clip'), clock, 'clip');
    tween({}).call(() => order.push('tween'));
    clock.onTick(log('tick'), clock);
    clock.advance(5000);
    expect(order).toEqual(['tick 5000', 'tween', 'clip 100', 'delay', 'before 0', 'layout 0']);
  });

  test('continues after an error in a listener, and logs it once', () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    const [broken, next] = [vi.fn(() => undefined!['x']), vi.fn()];
    clock.onTick(broken);
    clock.onTick(next);
    clock.advance(16);
    clock.advance(16);
    clock.offTick(broken);
    clock.advance(16);
    expect([broken.mock.calls.length, next.mock.calls.length]).toEqual([2, 3]);
    expect(log.mock.calls.map(([line]) => line)).toEqual([expect.stringMatching(/^frame: .*'x'.*\n.*motion\.test/)]);
    log.mockRestore();
  });
});

describe('tween', () => {
  const cases: [name: string, build: (chain: Tween) => unknown, ticks: number[], xs: number[], TweenOptions?][] = [
    ['runs several steps in one tick', c => c.to({ x: 10 }, 30).to({ x: 30 }, 40), [50], [20]],
    ['eases in and out', c => c.to({ x: 100 }, 100, 'sineInOut'), [25, 25, 25], [15, 50, 85]],
    [
      'shows a step without duration for a frame, and loses no time',
      c => c.to({ x: 5 }, 0).to({ x: 105 }, 100),
      [20, 20],
      [5, 45],
    ],
    ['loops', c => c.to({ x: 10 }, 50).to({ x: 0 }, 50), [75, 75], [5, 10], { loop: true }],
    ['can be advanced before it starts', c => c.set({ x: 50 }).to({ x: 100 }, 100).advance(40), [10], [75]],
    ['moves only by advance() while paused', c => c.pause().to({ x: 100 }, 100).advance(30), [50, 50], [30, 30]],
    ['jumps to its end', c => c.to({ x: 7 }, 50).wait(900).to({ x: 9 }, 100).jump(), [10], [9]],
  ];
  test.each(cases)('%s', (_, build, ticks, xs, options) => {
    const target = { x: 0 };
    build(tween(target, options));
    expect(
      ticks.map(ms => {
        clock.advance(ms);
        return Math.round(target.x);
      }),
    ).toEqual(xs);
    stopTweens(target);
  });
});

const sheet: ClipData = {
  fps: 10,
  frames: Array.from({ length: 8 }, () => Texture.EMPTY),
  labels: { stand: [0, 1], attack: [2, 6] },
  events: { 0: 'step', 3: '@attacked', 4: '@attacked', 6: 'last' },
  width: 10,
  height: 10,
};

/** Collects the events that a display sends. */
function listen(target: Clip | Armature, ...types: string[]): string[] {
  const events: string[] = [];
  for (const type of types) target.on(type, ({ data }) => events.push(data ?? type));
  return events;
}

describe('clip', () => {
  const play = (label: string, times: number, frameRate = NaN) => {
    const clip = stage.addChild(new Clip(sheet));
    const events = listen(clip, FRAME_EVENT, UIEvent.COMPLETE);
    clip.frameRate = frameRate;
    clip.play(label, times);
    return { clip, events };
  };

  const attack = ['@attacked', '@attacked', 'last'];
  const cases: [name: string, label: string, times: number, frameRate: number, ticks: number[], events: string[]][] = [
    ['a slow tick loses no event', 'attack', 1, 40, [100], attack],
    ['the last frame is shown for its full time', 'attack', 1, 10, [100, 100, 100, 100, 99], attack],
    ['COMPLETE follows the last frame', 'attack', 1, 10, [100, 100, 100, 100, 100], [...attack, 'complete']],
    ['repeats a label the given number of times', 'attack', 2, 100, [100, 100], [...attack, ...attack, 'complete']],
    ['plays forever', 'stand', -1, 10, [100, 100, 100, 100], ['step', 'step', 'step']],
    ['an unknown label plays everything', 'dance', 1, 100, [80], ['step', ...attack, 'complete']],
  ];
  test.each(cases)('%s', (_, label, times, rate, ticks, expected) => {
    const { events } = play(label, times, rate);
    for (const ms of ticks) clock.advance(ms);
    expect(events).toEqual(expected);
  });

  test('a COMPLETE listener can start the next animation; the frame rate belongs to one clip only', () => {
    const { clip, events } = play('attack', 1, 100);
    clip.once(UIEvent.COMPLETE, () => clip.play('stand'));
    clock.advance(60);
    expect([clip.isPlaying, clip.currentFrame, events.at(-1)]).toEqual([true, 0, 'step']);
    expect(new Clip(sheet).frameRate).toBe(10);
  });

  test('stops off the stage, and plays again even after offAll', () => {
    const { clip } = play('stand', -1);
    clip.removeFromParent();
    clock.advance(100);
    expect(clip.currentFrame).toBe(0);
    clip.offAll();
    stage.addChild(clip);
    clock.advance(100);
    expect(clip.currentFrame).toBe(1);
    clip.reset();
    expect([clip.isPlaying, clip.totalFrames, clip.events]).toEqual([false, 0, []]);
  });

  test('a clip with a tap listener receives taps on its visible picture', () => {
    const clips = { ani: { fps: 10, frames: [['a', -60, -160]] as [string, number, number][] } };
    const { ani } = readClips({ clips, res: { a: [0, 0, 120, 180] }, density: 2 }, Texture.WHITE);
    const clip = stage.addChild(Object.assign(new Clip(ani), { x: 100, y: 100 }));
    const hits = () => [75, 125, 165].map(x => stage.hitTest(x, 30) === clip);
    stage.validateNow();
    expect(hits()).toEqual([false, false, false]);
    clip.on(TouchEvent.TAP, () => {});
    expect(hits()).toEqual([true, true, false]);
  });
});

describe('armature', () => {
  const make = () => {
    const effect = new Armature({
      slots: [{ name: 'sun', picture: 'sun' }],
      animations: {
        bf: {
          duration: 200,
          times: 2,
          tracks: { sun: [{ t: 0, alpha: 0 }, { t: 100, x: 50, rotation: 90 }, { t: 200 }] },
          events: [
            { t: 0, name: 'rise' },
            { t: 200, name: 'set' },
          ],
        },
      },
    });
    return stage.addChild(effect);
  };

  test('sends all events of each round, then COMPLETE; a listener can start another animation', () => {
    const effect = make();
    const events = listen(effect, ...Object.values(ArmatureEvent));
    effect.play();
    for (let i = 0; i < 6; i++) clock.advance(70);
    expect(events).toEqual(['start', 'rise', 'set', 'loopComplete', 'rise', 'set', 'complete']);
    effect.once(ArmatureEvent.FRAME_EVENT, () => effect.play('bf', 1));
    effect.play('bf', 1);
    clock.advance(100);
    expect([effect.isPlaying, events.slice(7)]).toEqual([true, ['start', 'rise', 'start', 'rise']]);
  });

  test('moves its slots along the keyframes, whatever they contain', () => {
    const effect = make();
    const [slot] = effect.pixi.children;
    const picture = stage.addChild(Object.assign(new Rect(16, 16), { x: 300, anchorOffsetX: 8 }));
    effect.setSlot('sun', picture);
    effect.play();
    clock.advance(50);
    expect([slot!.x, slot!.angle, slot!.alpha]).toEqual([25, 45, 0.5]);
    expect([picture.parent, picture.x, slot!.children]).toEqual([null, 0, [picture.pixi]]);
    // The display in the slot is on the stage too, so that clips play and texts are drawn.
    expect(picture.stage).toBe(stage);
    effect.removeFromParent();
    expect(picture.stage).toBe(null);
    // Adding the display to another parent removes it from the slot, even if it is hidden.
    stage.addChild(Object.assign(picture, { visible: false }));
    expect(slot!.children).toEqual([]);
    expect(effect.play('bf9')).toBe(false);
  });
});
