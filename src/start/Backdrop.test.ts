import { Texture, TextureSource } from 'pixi.js';
import { expect, test } from 'vitest';
import { resources, stage } from '../engine';
import { Backdrop } from './Backdrop';

test("a channel's own pictures are in the middle of every window", async () => {
  const picture = async () => new Texture({ source: new TextureSource({ width: 1440, height: 2560 }) });
  resources.fetcher = { ...resources.fetcher, picture };
  const backdrop = stage.addChild(new Backdrop());
  stage.setScreen(768, 1024);
  await backdrop.showChannelPictures('/landscape.jpg', '/generals.png');
  const middles = () =>
    backdrop.children.map(child => {
      const { x, y } = child.localToStage(child.width / 2, child.height / 2);
      return Math.round(stage.toScreen(x, y).x);
    });
  expect(middles()).toEqual([384, 384]);
  stage.setScreen(1024, 768);
  expect(middles()).toEqual([512, 512]);
});
