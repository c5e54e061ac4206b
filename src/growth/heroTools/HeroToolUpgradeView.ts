import { payFor } from '../../common';
import { type Cost, lightUp, showCosts } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameUtils } from '../../core/GameUtils';
import { exact } from '../../core/values';
import { DialogView, withSkin } from '../../ui';
import { HeroToolConfig, LEVEL_FIELDS, type Tool, type ToolRow, type UpgradeKind } from './HeroToolConfig';
import { HeroToolEvent } from './HeroToolEvent';
import { HeroToolProxy } from './HeroToolProxy';
import { levelText, showAttributes, showTool } from './words';

const KINDS: UpgradeKind[] = ['strengthen', 'practice'];
const TITLE_TEXTS = { strengthen: 10423, practice: 10424 } as const;
const BUTTON_TEXTS = { strengthen: 2376, practice: 2377 } as const;
const SUCCESS_PICTURES = { strengthen: 'com_fonts_qiangh_png', practice: 'com_fonts_gaiz_png' } as const;
/** How far and how long texts rise before they fade, and the delay between them. */
const RISE = { height: 70, ms: 700, apart: 140 };

/** Raises a worn tool by one level, by strengthening or by practice. Practice consumes spare tools. */
export class HeroToolUpgradeView extends withSkin(DialogView, 'HeroToolUpgradeSkin', 'release_bigbanner') {
  #id = 0;
  #kind: UpgradeKind = 'strengthen';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.subTitle.text = App.tr(2384);
  }

  override open(uid: number, mode = 0): void {
    super.open();
    this.#id = uid;
    this.#kind = KINDS[mode]!;
    this.frame!.title = App.tr(TITLE_TEXTS[this.#kind]);
    this.scope.tap(this.btn, this.#raise, this);
    this.scope.on(CommEvent.DAOJU_GX, this.#show, this);
    this.scope.on(HeroToolEvent.HERO_TOOL_STRENG, () => this.#celebrate('strengthen'));
    this.scope.on(HeroToolEvent.HERO_TOOL_PRACTICE, () => this.#celebrate('practice'));
    this.#show();
  }

  get #tool(): Tool | undefined {
    return App.UserData.heroTool.get(this.#id);
  }

  /** Returns the costs of a level. Tools are counted separately, because only spare ones can be consumed. */
  #costs(tool: Tool, level: number): Cost[] {
    const costs: Cost[] = HeroToolConfig.costOf(this.#kind, level);
    const fodder = this.#kind === 'practice' ? HeroToolConfig.fodderOf(tool, level) : undefined;
    return fodder ? [...costs, { ...fodder, own: App.UserData.heroTool.getCount(fodder.k, [tool.uid]) }] : costs;
  }

  #show(): void {
    const tool = this.#tool;
    const row = tool && HeroToolConfig.equip_tool[tool.tid];
    if (!row) {
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    const level = tool[LEVEL_FIELDS[this.#kind]];
    const isMaxLevel = level >= row[this.#kind];
    showTool(this, row);
    this.curGrp.excluded = this.distImg.excluded = this.nextGrp.excluded = isMaxLevel;
    this.lastGrp.excluded = !isMaxLevel;
    if (isMaxLevel) this.#showLast(tool, row);
    else this.#showStep(tool, row);
    this.btn.setEnabled(!isMaxLevel);
    this.btn.label = App.tr(isMaxLevel ? 10426 : BUTTON_TEXTS[this.#kind]);
    showCosts(this.listCost, this.#costs(tool, isMaxLevel ? level : level + 1));
  }

  #showLast(tool: Tool, row: ToolRow): void {
    const maxLevel = row[this.#kind];
    this.lastScoreLb.textFlow = App.tr2(10425, exact(App.UserData.heroTool.scoreOf(tool.uid)));
    this.lastAttr1.textFlow = levelText(this.#kind, `${maxLevel}/${maxLevel}`);
    showAttributes([this.lastAttr2, this.lastAttr3], HeroToolConfig.attributesOf(tool, this.#kind));
  }

  #showStep(tool: Tool, row: ToolRow): void {
    const level = tool[LEVEL_FIELDS[this.#kind]];
    const now = HeroToolConfig.attributesOf(tool, this.#kind);
    const added = HeroToolConfig.added(tool, this.#kind, level + 1);
    const score = App.UserData.heroTool.scoreOf(tool.uid);
    this.curScoreLb.textFlow = App.tr2(10425, exact(score));
    this.nextScoreLb.textFlow = App.tr2(10425, Math.floor(exact(score + HeroToolConfig.calcScore(added))));
    this.curAttr1.textFlow = levelText(this.#kind, `${level}/${row[this.#kind]}`);
    this.nextAttr1.textFlow = levelText(this.#kind, `${level + 1}/${row[this.#kind]}`);
    showAttributes([this.curAttr2, this.curAttr3], now);
    showAttributes([this.nextAttr2, this.nextAttr3], GameUtils.mergekvs(now, added));
  }

  #raise(): void {
    const tool = this.#tool;
    if (!tool) return;
    const isLevel = this.#kind === 'strengthen';
    const send = isLevel ? HeroToolProxy.inst().streng : HeroToolProxy.inst().practice;
    const costs = this.#costs(tool, tool[LEVEL_FIELDS[this.#kind]] + 1);
    payFor(costs, { eachTap: isLevel, pay: () => send(tool.uid) });
  }

  #celebrate(kind: UpgradeKind): void {
    this.#show();
    lightUp(this.scope, this.grpTx);
    for (const [index, word] of [this.imgTx1, this.imgTx2, this.imgTx3].entries()) {
      Object.assign(word, { source: SUCCESS_PICTURES[kind], visible: true, alpha: 0, y: 0 });
      this.scope
        .tween(word)
        .wait(index * RISE.apart)
        .set({ alpha: 1 / (index + 1) })
        .to({ alpha: 0, y: -RISE.height }, RISE.ms, 'sineInOut');
    }
  }
}
