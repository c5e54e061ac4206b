import { type Container, type RenderGroup, Texture, updateRenderGroupTransforms, type WebGLRenderer } from 'pixi.js';
import { expect, test } from 'vitest';
import { Group, Rect, Stage } from './index';
import { Plate, paintPlates } from './plate';

/** What PixiJS does with its notes when it draws. */
function draw(group: RenderGroup): void {
  for (const child of group.getChildren()) child.didViewUpdate = false;
  group.structureDidChange = true;
  updateRenderGroupTransforms(group);
  group.structureDidChange = false;
  group.childrenRenderablesToUpdate.index = 0;
  for (const inner of group.renderGroupChildren) draw(inner);
}

let drawn = 0;
const renderer = {
  render({ container }: { container: Container }) {
    drawn++;
    container.enableRenderGroup();
    draw(container.renderGroup);
  },
} as unknown as WebGLRenderer;

test('a plate is drawn when something on it changes, not when it moves, and keeps no picture once it has gone', () => {
  const stage = new Stage();
  const plate = stage.addChild(new Plate());
  const row = plate.addChild(new Group());
  const heart = row.addChild(new Rect(20, 10, 0xff0000));
  const drawings = (change: () => void): number => {
    const before = drawn;
    change();
    stage.validateNow();
    for (let frame = 0; frame < 16; frame++) paintPlates(renderer);
    return drawn - before;
  };
  expect(drawings(() => {})).toBe(1);
  expect(drawings(() => plate.moveTo(50, 60))).toBe(0);
  for (const change of [
    () => Object.assign(heart, { fillColor: 0x00ff00 }),
    () => Object.assign(heart, { x: 5 }),
    () => Object.assign(heart, { width: 30 }),
    () => Object.assign(heart, { visible: false }),
    () => Object.assign(heart, { visible: true }),
    () => Object.assign(row, { alpha: 0.5 }),
    () => row.addChild(new Rect(5, 5)),
  ])
    expect(drawings(change), String(change)).toBe(1);

  const { texture } = plate.pixi;
  expect([texture.width, texture.height]).toEqual([35, 10]);
  expect(drawings(() => plate.removeFromParent())).toBe(0);
  expect([plate.pixi.texture, texture.source.destroyed]).toEqual([Texture.EMPTY, true]);
  expect(drawings(() => stage.addChild(plate))).toBe(1);
});
