import { explain, payFor } from '../../common';
import { type Cost, lightUp, payAll, showCosts, showLines } from '../../common/gear';
import { wareAttributes } from '../../common/items/GuoqiItemTipView';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { type KV, pairs, sum } from '../../core/kv';
import { ui } from '../../core/ui';
import { REFUND_QUESTION } from '../../core/views/screens';
import { type ItemTap, Rows, UIEvent } from '../../engine';
import {
  attributes,
  DialogView,
  HeroTabItemRenderer,
  ItemConfig,
  StringUtils,
  standTreasure,
  type TabRow,
  withSkin,
} from '../../ui';
import { GuoQiConfig, percent, TOP_STAR } from './GuoQiConfig';
import { TREASURE_CHOICE } from './GuoQiCtrl';
import { GuoQiEvent } from './GuoQiEvent';
import type { Ware } from './GuoQiModel';
import { GuoQiProxy } from './GuoQiProxy';
import type { Refund } from './HuiTuiView';
import { REPLACE } from './MyGuoQiView';
import { showStars } from './stars';

const SKILLS_VIEW = 30714;

const LIGHT_AT = { x: -100, y: -160 };

/** `below` these levels, a tap brings up to `steps` levels. The button shows their number from `shownFrom` on. */
const EARLY = { below: 35, steps: 5, shownFrom: 3 };
const MIDDLE = { below: 40, steps: 4, shownFrom: 1 };

/** Returns how many levels the next tap probably brings, and their total cost. The server decides. */
export function levelsAhead(tid: number, lv: number, owned: number): { steps: number; cost: KV } {
  const maxSteps = lv < EARLY.below ? EARLY.steps : lv < MIDDLE.below ? Math.min(MIDDLE.steps, MIDDLE.below - lv) : 1;
  const cost = GuoQiConfig.levelCost(tid, lv + 1);
  let steps = 1;
  while (steps < maxSteps && lv + steps < GuoQiConfig.getMaxLv()) {
    const { v } = GuoQiConfig.levelCost(tid, lv + steps + 1);
    if (cost.v + v > owned) break;
    cost.v += v;
    steps++;
  }
  return { steps, cost };
}

/** Raises the levels and stars of a treasure, removes it from its slot, or turns it back into fragments. */
export class PeiYangView extends withSkin(DialogView, 'PeiYangSkin', 'release_guoqiIcon') {
  /** Id of the treasure on show. */
  wid = 0;
  #openIndex = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // `ghBtn` replaces the treasure in its slot, `xxBtn` removes it from there, and `htBtn` turns it into fragments.
    // `upBtn` raises its level, `upxBtn` its star. `gQName` is the title of its skill, `gqName` its own name.
    // `peiyang` is the panel for levels, and `shengxing` the one for stars.
    this.ghBtn.label = App.tr(1159);
    this.xxBtn.label = App.tr(1160);
    this.htBtn.label = App.tr(1192);
    this.gQName.text = App.tr(4522);
    this.xiaohao.text = App.tr(1147);
    this.py.textFlow = App.tr2(14402);
    this.listBtn.renderer = HeroTabItemRenderer;
  }

  /** The last two arguments are not used: the treasure itself determines the slot. */
  override open(wid: number, tab = 0, _slot?: number, _type?: number): void {
    super.open();
    this.wid = wid;
    this.#openIndex = tab;
    const { scope } = this;
    scope.listen(this.listBtn, UIEvent.ITEM_TAP, ({ data }) => {
      this.#openIndex = (data as ItemTap).index;
      this.#show();
    });
    scope.tap(this.upBtn, this.#levelUp, this);
    scope.tap(this.upxBtn, this.#starUp, this);
    scope.tap(this.xxBtn, () => void GuoQiProxy.inst().remove(this.#slot!));
    scope.tap(this.ghBtn, () => App.ViewMgr.open(TREASURE_CHOICE, REPLACE, this.#slot));
    scope.tap(this.htBtn, this.#turnBack, this);
    scope.tap(this.py, () => App.ViewMgr.open(SKILLS_VIEW, this.wid));
    for (const [part, ahead] of [[this.itemdown, 0] as const, [this.itemup, 1] as const])
      scope.tap(part, () => this.#explainSkill(ahead));
    scope.on([GuoQiEvent.GuoQi_UPSTAR, GuoQiEvent.GUOQI_RED, CommEvent.DAOJU_GX], this.#show, this);
    scope.on(GuoQiEvent.GuoQi_UP, this.#celebrate, this);
    scope.on(GuoQiEvent.GuoQi_CHANGE, ({ data }) => {
      const isReplaced = !this.ghBtn.excluded && !this.#slot;
      if (isReplaced) this.wid = data;
      this.#show();
    });
    scope.onEnd(() => App.EventMgr.event(GuoQiEvent.GUOQI_BTNS, true));
    this.#show();
  }

  /** The treasure, or `undefined` if it is gone or the tables do not know its type. */
  get #ware(): Ware | undefined {
    const ware = App.UserData.guoqi.getwsMsg(this.wid);
    return ware && GuoQiConfig.getGuoQiMsg(ware.tid) && ware;
  }

  get #slot(): number | undefined {
    return App.UserData.guoqi.slotOf(this.wid);
  }

  #show(): void {
    const ware = this.#ware;
    if (!ware) {
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    const { name, model } = GuoQiConfig.getGuoQiMsg(ware.tid)!;
    const worn = Boolean(this.#slot);
    this.gqName.text = name;
    this.zl.text = StringUtils.getScoreStr(ware.sc ?? 0);
    showStars(this.stars, ware.s, { all: true, size: 35 });
    standTreasure(this.scope, this.gq, model, 1.5).shadow.visible = false;
    this.xxBtn.excluded = this.ghBtn.excluded = !worn;
    this.htBtn.setBgGray(worn);
    this.#showTabs(ware);
    this.peiyang.visible = this.#openIndex === 0;
    this.shengxing.visible = this.#openIndex === 1;
    this.#showLevel(ware);
    this.#showStar(ware);
  }

  #showTabs(ware: Ware): void {
    const { guoqi } = App.UserData;
    this.listBtn.rows = new Rows<TabRow>(
      [
        { name: App.tr(1145), red: guoqi.canLevel(ware) },
        { name: App.tr(1146), red: guoqi.canStar(ware) },
      ].map((tab, index) => ({ ...tab, selected: index === this.#openIndex })),
    );
  }

  // ---- levels ------------------------------------------------------------------------------------------------------

  #showLevel(ware: Ware): void {
    const { tid, lv, s } = ware;
    const top = GuoQiConfig.getMaxLv();
    const next = GuoQiConfig.levelCost(tid, Math.min(lv + 1, top));
    const owned = ItemConfig.getItemCount(next.k);
    const enough = lv < top && owned >= next.v;
    const { steps, cost } = enough ? levelsAhead(tid, lv, owned) : { steps: 1, cost: next };
    const ownedText = StringUtils.getResourcesStr(owned);
    this.lv.text = App.tr(1163, lv, top);
    const { shownFrom } = lv < EARLY.below ? EARLY : MIDDLE;
    this.upBtn.label = enough && lv < MIDDLE.below && steps >= shownFrom ? App.tr(1513, steps) : App.tr(1162);
    this.upBtn.setRedPoint(enough);
    this.upBtn.setBgGray(lv >= top);
    this.costImg.source = ItemConfig.getItemIcon(cost.k);
    if (lv >= top) this.cost.text = `${ownedText}/0`;
    else this.cost.textFlow = App.tr2(enough ? 9414 : 9413, ownedText, StringUtils.getResourcesStr(cost.v));
    showLines(
      this.attrs,
      attributes(wareAttributes(tid, lv, s)).map(({ name, text }) => App.tr(1156, name, text)),
    );
    const skill = GuoQiConfig.getSkillMsg(tid, s);
    this.skillImg.source = skill?.icon ?? '';
    this.skillLv.text = App.tr(1144, s + 1);
    this.skillName.text = skill?.name ?? '';
    this.gqskillMsg.text = skill?.desc ?? '';
  }

  #levelUp(): void {
    const { tid, lv } = this.#ware!;
    if (lv >= GuoQiConfig.getMaxLv()) ui.toast(App.tr(5835));
    else payAll([GuoQiConfig.levelCost(tid, lv + 1)], () => GuoQiProxy.inst().up(this.wid));
  }

  #celebrate(): void {
    lightUp(this.scope, this.gq, LIGHT_AT);
    this.#show();
  }

  // ---- stars -------------------------------------------------------------------------------------------------------

  /** Returns the costs of the next star: copies, then an item. With all stars, their amounts are 0. */
  #costs(ware: Ware): Cost[] {
    const top = ware.s >= TOP_STAR;
    const costs = GuoQiConfig.getUpStarMatersMsg(ware.tid, top ? TOP_STAR - 1 : ware.s);
    return costs.map(({ k, v }, index) => ({
      k,
      v: top ? 0 : v,
      ...(index === 0 && { own: App.UserData.guoqi.copiesFor(ware) }),
    }));
  }

  #showStar(ware: Ware): void {
    const { tid, s } = ware;
    const top = s >= TOP_STAR;
    const [now, next] = [GuoQiConfig.getSkillMsg(tid, s), GuoQiConfig.getSkillMsg(tid, s + 1)];
    showStars(this.starDown, s, { all: !top, size: 26 });
    showStars(this.starUp, top ? 0 : s + 1, { all: !top, size: 26 });
    for (const part of [this.starUp, this.starupJ, this.up, this.jcJ, this.skllj, this.itemup]) part.excluded = top;
    this.jiacheng.text = App.tr(top ? 4527 : 1134);
    this.skillMsg.text = top ? App.tr(4528) : (now?.updesc ?? '');
    this.down.text = percent(GuoQiConfig.getAttrAddition(tid, s));
    this.up.text = percent(GuoQiConfig.getAttrAddition(tid, s + 1));
    this.itemdownImg.source = now?.icon ?? '';
    this.itemdownLv.text = App.tr(1144, s + 1);
    this.itemupImg.source = next?.icon ?? '';
    this.itemupLv.text = App.tr(1144, s + 2);
    showCosts(this.maters, this.#costs(ware));
    this.upxBtn.label = App.tr(1146);
    this.upxBtn.setEnabled(!top);
    this.upxBtn.setRedPoint(App.UserData.guoqi.canStar(ware));
  }

  /** Checks only the item. The server checks the copies: no shop sells them, and its refusal tells what is missing. */
  #starUp(): void {
    const [, item] = this.#costs(this.#ware!);
    payFor(item ? [item] : [], { pay: () => GuoQiProxy.inst().upStar(this.wid) });
  }

  #explainSkill(ahead: number): void {
    const { tid, s } = this.#ware!;
    const skill = GuoQiConfig.getSkillMsg(tid, s + ahead);
    if (skill) explain(skill.name, App.tr(9425, s + ahead + 1, skill.desc));
  }

  // ---- back to fragments -------------------------------------------------------------------------------------------

  #turnBack(): void {
    const { id, tid } = this.#ware!;
    const [fee] = pairs(GuoQiConfig.setting('regression')) as [KV];
    const spent = () => App.UserData.guoqi.getwsMsg(id)?.dc ?? [];
    if (this.#slot) ui.toast(App.tr(4521));
    else
      payFor(() => fee, {
        questionView: ({ k, v }, goback) => [
          REFUND_QUESTION,
          {
            top: App.tr(1192),
            costId: k,
            costNum: v,
            goback,
            txt: [App.tr(1184), App.tr(1185), App.tr(1186)],
            materials: sum(pairs(GuoQiConfig.getGuoQiMsg(tid)?.synthetise), spent()),
          } satisfies Refund,
        ],
        asksAlways: true,
        pay: () => GuoQiProxy.inst().huiTui(id),
      });
  }
}
