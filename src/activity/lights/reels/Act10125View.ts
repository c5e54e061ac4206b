import { follow } from '../../../common/activity/follow';
import { reveal } from '../../../common/activity/reveal';
import { ask } from '../../../common/ask';
import { showGained } from '../../../common/gains';
import { payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import type { KV } from '../../../core/kv';
import type { Scope } from '../../../core/scope';
import { DialogView, ItemConfig, JumpUtils, RECHARGE_JUMP, StringUtils, UIUtils, withSkin } from '../../../ui';
import { bindSkipBox } from '../skipBox';
import { act10125 } from './activity';
import { Act10125Renderer } from './Reel';

const NOBILITY_JUMP = 2700;
const { gold } = ItemConfig.resourceIds;
const [REELS, REEL_WIDTH] = [6, 64];
/** The reels start one by one, with random delays of up to this many ms. */
const MAX_START_DELAY = 1300;

/** Returns the last six digits of an amount, padded with zeros. */
export const digitsOf = (amount: number): number[] =>
  [...String(amount).padStart(REELS, '0').slice(-REELS)].map(Number);

export class Act10125View extends withSkin(DialogView, 'Act10125Skin') {
  protected override readonly dialog = { shade: 'rectBg' };
  #isRolling = false;

  get #reels(): Act10125Renderer[] {
    return this.grpLaba.children as Act10125Renderer[];
  }

  override open(): void {
    super.open();
    this.#isRolling = false;
    this.grpLaba.removeChildren();
    for (let index = 0; index < REELS; index++)
      this.grpLaba.addChild(Object.assign(new Act10125Renderer(), { x: REEL_WIDTH * index }));
    this.ckSkip.label = App.tr(22406);
    bindSkipBox(this.scope, this.ckSkip, act10125.model);
    this.labStr.text = App.tr(22402);
    this.labExhaust.text = App.tr(22411);
    this.labStr1.text = App.tr(22414);
    this.scope.tap(this.btnFinance, this.#invest, this);
    follow(this.scope, act10125, { time: [this.labCd, 22401], help: [this.btnTip, 22409], draw: () => this.#draw() });
    // The red dot depends on the player's gold.
    this.scope.on(CommEvent.DAOJU_GX, this.#draw, this);
  }

  /** Redraws only the number of investments while the reels roll, so that nothing reveals the result. */
  #draw(): void {
    this.labTime.textFlow = App.tr2(22407, act10125.model.count);
    if (this.#isRolling) return;
    const investment = act10125.model.getTurnVo();
    const isLocked = Boolean(investment && App.UserData.vipModel.getVipLv() < investment.v);
    const name = ItemConfig.getItemName(gold);
    // `ob` has the lowest and the highest return.
    this.labEarn.textFlow = investment
      ? App.tr2(22403, investment.ob.k, investment.ob.v, name)
      : App.tr2(22404, 0, name);
    this.labVipLock.visible = isLocked;
    if (investment) this.labVipLock.textFlow = App.tr2(22412, investment.v);
    this.labExhaust.visible = !investment;
    this.red.visible = act10125.model.affordable;
    this.btnFinance.touchEnabled = Boolean(investment);
    UIUtils.setGrayFilter(this.btnFinance, !investment);
    this.grpCost.visible = Boolean(investment) && !isLocked;
    this.labCost.textFlow = App.tr2(22405, investment?.c ?? 0);
    this.labRecord.textFlow = StringUtils.formatTextFlow(act10125.model.rd);
  }

  #invest(): void {
    const investment = act10125.model.getTurnVo();
    if (this.#isRolling || !investment || !act10125.checkRunning()) return;
    const leave = (jump: number) => () => {
      this.closeSelf();
      JumpUtils.jumpToView(jump);
    };
    const lack = () => ask(App.tr(22410, ItemConfig.getItemName(gold)), leave(RECHARGE_JUMP));
    if (App.UserData.vipModel.getVipLv() < investment.v) ask(App.tr(22413), leave(NOBILITY_JUMP));
    else payFor({ k: gold, v: investment.c }, { refused: act10125.refusal, lack, pay: () => void this.#roll() });
  }

  async #roll(): Promise<void> {
    this.#isRolling = true;
    const reply: Promise<{ ob?: KV[] } | undefined> = act10125.proxy.Act10125Rich();
    await reveal(this.scope, reply, this.#play, showGained);
    this.#isRolling = false;
    App.EventMgr.event(act10125.changed);
  }

  readonly #play = (animation: Scope, { ob }: { ob?: KV[] }, end: () => void): void => {
    const digits = digitsOf(ob?.[0]?.v ?? 0);
    let rolling = REELS;
    for (const [index, reel] of this.#reels.entries())
      if (this.ckSkip.selected) reel.setLabaNum(digits[index]!);
      else
        animation.after(1 + Math.random() * MAX_START_DELAY, () =>
          reel.startRoll(animation, digits[index], () => {
            rolling--;
            if (!rolling) end();
          }),
        );
    if (this.ckSkip.selected) end();
  };
}
