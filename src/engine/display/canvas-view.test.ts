import { createCanvas } from '@napi-rs/canvas';
import type { Sprite } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { canvasView, clock, Stage } from '../index';

test('a canvas is uploaded in every frame, but only while it is on the stage', () => {
  const view = canvasView(createCanvas(2, 2) as never);
  const upload = vi.fn();
  (view.pixi as Sprite).texture.source.on('update', upload);
  const uploadsIn = (frames: number) => {
    upload.mockClear();
    for (let frame = 0; frame < frames; frame++) clock.advance(16);
    return upload.mock.calls.length;
  };
  const stage = new Stage();
  const counts = [uploadsIn(2)];
  stage.addChild(view);
  counts.push(uploadsIn(2));
  view.removeFromParent();
  counts.push(uploadsIn(2));
  expect(counts).toEqual([0, 2, 0]);
});
