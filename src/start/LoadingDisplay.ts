import { Clip, Group, type Label, loadClip, stopTweens, TouchEvent, tween, UIEvent } from '../engine';
import { box, picture, textLabel } from './build';
import { LoginUtil } from './LoginUtil';
import { Feature, platform } from './platform';
import { record, text } from './read';

const BAR_WIDTH = 616;
const DOTS_MS = 1000;

/** Shown while the game loads: a bar, its percentage, and a link that clears the cache. */
export class LoadingDisplay extends Group {
  readonly #fill = box(
    { x: 3, y: 2, width: 0, height: 24, clip: true },
    picture('com_bar_green2_png', { width: BAR_WIDTH - 6, height: 24 }),
  );
  readonly #shine = box({ x: 1, y: 1, width: 0, height: 26, clip: true });
  readonly loadLabel: Label = textLabel(LoginUtil.tr(9), {
    size: 20,
    stroke: 2,
    strokeColor: 0x2b1d14,
    horizontalCenter: 0,
    y: 92,
  });
  /** Number of the next step of the dots behind the text. */
  #loopIdx = 1;
  #timer: ReturnType<typeof setInterval> | undefined;

  constructor() {
    super();
    Object.assign(this, { width: 720, height: 160, horizontalCenter: 0 });
    const hint = textLabel(LoginUtil.tr2(8), {
      size: 24,
      stroke: 2,
      strokeColor: 0x2b1d14,
      horizontalCenter: 0,
      visible: platform.checkFuncON(Feature.agreement),
    });
    hint.on(TouchEvent.TAP, this.doClearCache, this);
    const track = picture('start_com_bar_b1_png', { width: BAR_WIDTH, height: 28 });
    const bar = box(
      { width: BAR_WIDTH, height: 28, y: 51, horizontalCenter: 0, visible: platform.checkFuncON(Feature.loadingBar) },
      track,
      this.#fill,
      this.#shine,
    );
    for (const part of [hint, bar, this.loadLabel]) this.addChild(part);
    void this.#addShine();
    this.on(UIEvent.ADDED, () => {
      this.#timer ??= setInterval(() => this.#animateDots(), DOTS_MS);
    });
    this.on(UIEvent.REMOVED, () => {
      clearInterval(this.#timer);
      this.#timer = undefined;
    });
  }

  async #addShine(): Promise<void> {
    const data = await loadClip('dljm_mc_jdtjz');
    if (data) this.#shine.addChild(new Clip(data)).play();
  }

  #animateDots(): void {
    const dots = '。'.repeat(this.#loopIdx % 3 || 3);
    this.#loopIdx++;
    this.loadLabel.text = this.loadLabel.text.replaceAll('。', '') + dots;
  }

  /** Shows the progress: the length of the bar's filled part in pixels, and the percentage. */
  show(width: number, percent: number): void {
    this.#fill.width = width;
    this.#shine.width = width + 5;
    this.loadLabel.text = LoginUtil.tr(24, percent);
  }

  doClearCache(): void {
    // The first text of this label, because the host may need some seconds to send the page.
    this.loadLabel.text = LoginUtil.tr(9);
    platform.clearCache();
  }
}

const readChannels = record<{ value: string }>({ value: text });

/** How long the ring around the pictures turns before the other picture appears. */
const RING_MS = 3000;
/** How long the news scrolls for each line that is not visible at first. */
const LINE_MS = 900;
const VISIBLE_LINES = 4;

/** News about other players' prizes. New players see it, because their first load takes longer. */
export class FirstLoginPanel extends Group {
  readonly #pictures = [picture('dl_bar_mfvip_png'), picture('dl_bar_wxwj_png')];
  readonly #news = textLabel(LoginUtil.tr2(26), { size: 20, width: 480, lineSpacing: 8 });

  constructor() {
    super();
    Object.assign(this, { width: 720, height: 154, horizontalCenter: 0 });
    if (LoginUtil.accountData.rl.length) return;
    const ring = picture('dengle_mc_jiazait_001_png', {
      width: 190,
      height: 190,
      x: 81,
      y: 81,
      anchorOffsetX: 95,
      anchorOffsetY: 95,
    });
    const window = box({ x: 24, y: 22, width: 490, height: 112, clip: true, touchEnabled: false }, this.#news);
    this.addChild(picture('com_img_scdll_png', { width: 720, height: 154 }));
    this.addChild(box({ x: 530, y: -4, width: 161, height: 161 }, ...this.#pictures, ring));
    this.addChild(window);
    tween(ring, { loop: true })
      .to({ rotation: 1080 }, RING_MS)
      .call(() => {
        this.#pictures[1]!.visible = !this.#pictures[1]!.visible;
      })
      .set({ rotation: 0 });
    const lines = this.#news.numLines;
    tween(window, { loop: true })
      .to({ scrollV: Math.max(0, this.#news.height - 112) }, LINE_MS * Math.max(1, lines - VISIBLE_LINES))
      .set({ scrollV: 0 });
    this.on(UIEvent.REMOVED, () => {
      stopTweens(ring);
      stopTweens(window);
    });
    this.redPacketReq();
  }

  /** Asks whether the channel gives players cash red packets. If so, the news mentions them. */
  redPacketReq(): void {
    const url = `${LoginUtil.gameCfg.accURL}/action/user/getValueBykey`;
    LoginUtil.httpEncryptRequest(url, { key: 'bonus', ...LoginUtil.deviceFields }, reply => {
      const channels = readChannels(reply.r)?.value.split(',') ?? [];
      if (reply.s !== 0 || !channels.some(id => id && Number(id) === Number(LoginUtil.gameCfg.channel))) return;
      for (const image of this.#pictures) image.source = 'dl_bar_yyhb_png';
      this.#news.textFlow = LoginUtil.tr2(37);
    });
  }
}
