import { App } from '../core/App';
import { Component, TouchEvent } from '../engine';
import { withSkin } from '../ui/withSkin';
import { GuideUtil } from './GuideUtil';

/** Text beside the hand. A tap on it counts as a tap on the hand. */
export class GuideTip extends withSkin(Component, 'GuideTipSkin') {
  constructor() {
    super();
    this.on(TouchEvent.TAP, () => GuideUtil.GUIDE_HAND?.doGuideClick());
  }

  setDesc(text: string): void {
    this.tipdes.textFlow = App.tr2(8002, text);
  }
}
