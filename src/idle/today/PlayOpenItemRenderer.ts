import { ExpeditionConfig } from '../../city/halls/ExpeditionConfig';
import { App } from '../../core/App';
import { HOUR_S, MINUTE_S } from '../../engine';
import { JumpUtils, OVER_TEXT, Row, twoDigits, UIUtils, withSkin } from '../../ui';
import type { TimeOfDay } from './PlayOpenModel';

/** One of today's modes. */
export interface TimedModeData {
  oid: number;
  icon: string;
  name: string;
  timeList: TimeOfDay[];
}

const GLOW = { name: 'gj_mc_zqtx', x: 45, y: 45 };
const [OVER_COLOUR, COMING_COLOUR] = [0xcf4634, 0x65ff22];
const RUNNING_TEXT = 12001;

const seconds = ([hour, minute, second]: TimeOfDay): number => hour * HOUR_S + minute * MINUTE_S + second;

function secondsOfDay(time: number): number {
  const date = new Date(time);
  return seconds([date.getHours(), date.getMinutes(), date.getSeconds()]);
}

/** Returns when a mode starts next, or `undefined` if it is over for today. */
export const nextTime = (times: readonly TimeOfDay[], now: number): TimeOfDay | undefined =>
  times.find(time => seconds(time) > secondsOfDay(now));

/** Icon of a mode with its time. It is highlighted while the mode runs, and a tap leads there. */
export class PlayOpenItemRenderer extends withSkin(Row<TimedModeData>, 'PlayOpenItemRendererSkin') {
  #glows = false;

  protected draw({ icon, name }: TimedModeData): void {
    this.#glows = false;
    this.iconImg.source = icon;
    this.iconBL.text = name;
    UIUtils.setBtnEffect(this.touchGrp);
    this.scope.tap(this.touchGrp, this.#enter, this);
    this.scope.every(1000, this.#tick, this);
    this.#tick();
  }

  get #running(): boolean {
    return App.UserData.playOpen.getSystemStateByOpenId(this.data.oid);
  }

  #tick(): void {
    const running = this.#running;
    const next = nextTime(this.data.timeList, App.UserData.avatar.serverTime);
    const startTime = next ? `${twoDigits(next[0])}:${twoDigits(next[1])}` : App.tr(OVER_TEXT);
    this.timeLb.text = running ? App.tr(RUNNING_TEXT) : startTime;
    this.timeLb.textColor = running || next ? COMING_COLOUR : OVER_COLOUR;
    if (running === this.#glows) return;
    this.#glows = running;
    if (!running) App.MCUtils.removeEffect(this.iconGrp, GLOW.name);
    else this.scope.clip(this.iconGrp, GLOW.name, GLOW);
  }

  #enter(): void {
    const row = ExpeditionConfig.open_base[this.data.oid];
    if (row) void JumpUtils.jumpToView(this.#running ? row.openjump : row.closejump);
  }
}
