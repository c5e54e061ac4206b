import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';
import { exact } from '../../core/values';
import { VIP_WINDOW } from '../../core/views/screens';
import type { Display } from '../../engine';
import { by, JumpUtils, listIn, Row, StringUtils } from '../../ui';
import { withSkin } from '../../ui/withSkin';
import { type Privilege, VipConfig, type VipMission } from './VipConfig';
import { VipConst, type VipPoint } from './VipConst';
import { type VipMissionState, vip } from './VipModel';
import { VipProxy } from './VipProxy';

/** Converts a fraction to whole percents, without the rounding errors of binary fractions. */
const percent = (value: number): number => Math.floor(exact(100 * value));

const first = (list: unknown): KV => pairs(String(list))[0]!;

/** Converts the values of some columns for their texts. All others are shown as they are. */
const AMOUNTS: Record<string, (value: any) => number> = {
  shop: value => first(value).v,
  profit: value => percent(first(value).v),
  exchange: percent,
};

const ROW_EFFECT_MS = 330;

/** Row of a privilege. */
export class VipAttrLbItemRenderer extends withSkin(Row<Privilege>, 'VipAttrLbItemSkin') {
  protected override draw({ k, v, trk, isNew }: Privilege): void {
    this.newLb.text = App.tr(3807);
    this.newTarget.visible = this.newLb.visible = isNew;
    this.attrLb.textFlow = App.tr2(trk, AMOUNTS[k]?.(v) ?? v);
    this.scope.on(VipConst.VIP_MOVRITEM_EFFECT, () => this.scope.after(ROW_EFFECT_MS, this.#shine, this));
  }

  #shine(): void {
    this.scope.clip(this.attrGrp, 'fs_mc_vipsx', { x: 185, y: 18.5, times: 1 });
  }
}

const ABSOLUTE_VALUE = 1;

function attributeText([id = '', value]: string[]): string {
  const { name = id, type = ABSOLUTE_VALUE } = GameData.config['fight_attribute']?.[id] ?? {};
  return type === ABSOLUTE_VALUE ? App.tr(3800, name, value) : App.tr(3801, name, percent(Number(value)));
}

/** Card of a VIP level, with everything that it grants. */
export class VipMoveItemRenderer extends withSkin(Row<{ i: number }>, 'VipMoveItemSkin') {
  protected override draw({ i: level }: { i: number }): void {
    this.fvipImg.text = this.fvipImg0.text = String(level);
    this.#showPrivileges(level);
    const attributes = VipConfig.getAttrInfo(level).map(attributeText);
    for (const [column, label] of [this.attrLb1, this.attrLb2].entries()) {
      const text = attributes.filter((_, index) => index % 2 === column).join('');
      // Each attribute has a line of its own, so it needs no separator, and the last one no line break.
      const lines = text.slice(0, Math.max(0, text.lastIndexOf(';')));
      label.textFlow = StringUtils.formatTextFlow(`${lines.replaceAll(';', '')}</font>`);
    }
    this.scope.on(VipConst.VIP_MOVRITEM_EFFECT, this.#celebrate, this);
  }

  #showPrivileges(level: number): void {
    const all = VipConfig.getUsefulInfo(level).map(entry => ({ ...entry, isNew: vip().isNew(level, entry) }));
    // Every higher level has the fight speeds too, so only the first one lists them.
    const shown = all.filter(({ k, isNew }) => isNew || !k.includes('speed'));
    const list = listIn<Privilege>(this.scope, this.attrGrp, { row: VipAttrLbItemRenderer, gap: 3 });
    list.refreshList(shown.sort(by(({ isNew }) => Number(!isNew))));
  }

  /** Plays the animation for a new level: its sign grows and shrinks, and the card appears again. */
  #celebrate(): void {
    const { scope } = this;
    scope.onEnd(() => this.#reset());
    scope.clip(this.effectGrp, 'sdl_mc_vip2', { x: 129.5, y: 26, times: 1 });
    scope.tween(this.vipGrp).to({ scaleX: 1.2, scaleY: 1.2 }, 150).to({ scaleX: 1, scaleY: 1 }, 300);
    Object.assign(this.vipGrp0, { scaleX: 1, scaleY: 1, alpha: 0.8 });
    scope
      .tween(this.vipGrp0)
      .to({ scaleX: 1.2, scaleY: 1.2, alpha: 0.53 }, 150)
      .to({ scaleX: 1, scaleY: 1, alpha: 0 }, 300);
    Object.assign(this.containGrp, { scaleY: 0.8, alpha: 0 });
    scope.tween(this.containGrp).to({ scaleY: 1, alpha: 1 }, 330);
    this.effectImg.alpha = 1;
    scope
      .tween(this.effectImg)
      .to({ alpha: 0 }, 750)
      .call(() => App.EventMgr.event(VipConst.VIP_LVUP_STOP));
  }

  /** Resets the card, which may disappear during the animation. */
  #reset(): void {
    Object.assign(this.vipGrp, { scaleX: 1, scaleY: 1 });
    Object.assign(this.containGrp, { scaleY: 1, alpha: 1 });
    this.vipGrp0.alpha = this.effectImg.alpha = 0;
  }
}

/** Distance between the first and the last visible dot. Both are smaller, except the first and the last of all dots. */
const LAST_VISIBLE = 4;

/** Dot for a VIP level. */
export class VipPointitemItemRenderer extends withSkin(Row<{ i: number; len: number }>, 'VipPointitemSkin') {
  protected override draw(): void {
    this.scope.on(VipConst.VIP_POINT, ({ data }) => this.#update(data));
  }

  #update({ i, ni, t }: VipPoint): void {
    const { i: own, len } = this.data;
    const large = (own > ni && own < ni + LAST_VISIBLE) || own === 0 || own === len - 1;
    const scale = large ? 1 : 0.7;
    const animate = (dot: Display, look: object) =>
      this.scope.tween(dot).to({ scaleX: scale, scaleY: scale, ...look }, t);
    animate(this.bgImg, {});
    animate(this.fullImg, { alpha: Number(own === i) });
  }
}

const ABBREVIATED_FROM = 100_000;

type Mission = VipMission & { m: VipMissionState };

/** Row of a mission for the next level. */
export class VipMissionItemRenderer extends withSkin(Row<Mission>, 'VipMissionItemSkin') {
  protected override draw({ m, v, trk, r }: Mission): void {
    // `f`: finished, `p`: progress, `v`: required amount, `trk`: id of the text, `r`: reward.
    const { f, p } = m;
    const number = (value: number) => StringUtils.getExpStr(value, 1, ABBREVIATED_FROM);
    this.goBtn.label = App.tr(3805);
    this.getBtn.label = App.tr(3806);
    this.goBtn.visible = !f;
    this.getBtn.visible = Boolean(f && !m.r);
    this.getBtn.setRedPoint(this.getBtn.visible);
    this.finishLb.visible = Boolean(f && m.r);
    this.itemIV.show({ k: Number(r.k), v: Number(r.v) }, { scale: 0.6, isBottom: false });
    this.missionLb.textFlow = App.tr2(f ? 3817 : 3803, App.tr(trk), number(Math.min(p, v)), number(v));
    this.scope.tap(this.goBtn, this.#go, this);
    this.scope.tap(this.getBtn, () => void VipProxy.inst().vipGetTaskAwardReq(m.id));
  }

  #go(): void {
    App.ViewMgr.close(VIP_WINDOW);
    void JumpUtils.jumpToView(this.data.l);
  }
}
