import { SlotDetailsView, showSources } from '../../common/gear';
import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { pleaseWait } from '../../core/locks';
import type { Scope } from '../../core/scope';
import { ui } from '../../core/ui';
import { exact } from '../../core/values';
import { TOOLS_WINDOW } from '../../core/views/screens';
import type { Label } from '../../engine';
import { HeroConst } from '../../hero/HeroConst';
import { HeroEvent } from '../../hero/HeroEvent';
import { HeroProxy } from '../../hero/HeroProxy';
import { ItemConfig, withSkin } from '../../ui';
import { HeroToolConfig, LEVEL_FIELDS, type Tool, type UpgradeKind } from './HeroToolConfig';
import { HeroToolEvent } from './HeroToolEvent';
import { levelText, levelWithLimit, showAttributes, showTool } from './words';

const UPGRADE_VIEW = 43301;
const SLOTS = [1, 2];

export interface PairBonus {
  /** The last step that was reached, or 0. */
  step: number;
  reached: KV[];
  /** The next step, with all attributes that the general would have then. */
  next?: { step: number; activation: number; total: KV[] };
}

/** Returns the bonus for two tools that have both reached this level. */
export function pairBonus(kind: UpgradeKind, level: number): PairBonus {
  const rows = Object.values<RowOf<'equip_strengthen' | 'equip_practice'>>(HeroToolConfig[`equip_${kind}`]);
  const done = rows.filter(({ activation }) => activation <= level);
  const reached = GameUtils.mergekvs(
    done.flatMap(({ attribute }) => GameUtils.str2kv(attribute)),
    [],
  );
  const step = done.at(-1)?.id ?? 0;
  const next = rows.find(({ id }) => id === step + 1);
  if (!next) return { step, reached };
  const total = GameUtils.str2kv(next.attribute).map(({ k, v }) => ({ k, v: v + GameUtils.getVByK(reached, k) }));
  return { step, reached, next: { step: step + 1, activation: next.activation, total } };
}

/** Base of the views with a tool's details: levels, attributes, and the bonus for both tools of a general. */
abstract class ToolDetailsView extends withSkin(SlotDetailsView<Tool>, 'HeroToolDetailsSkin', 'release_bigbanner') {
  protected override readonly dialog = { title: 2368 };
  protected readonly redrawOn = [
    HeroEvent.HERO_TOOL_PUTON,
    HeroEvent.HERO_TOOL_PUTOFF,
    HeroToolEvent.HERO_TOOL_STRENG,
    HeroToolEvent.HERO_TOOL_PRACTICE,
  ];
  /** The general who wears the tool, and the slot. */
  protected worn?: { hid: number; pos: number };
  /** The tool passed to `open`. The model may have newer levels. */
  #givenTool!: Tool;

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [index, text] of [10415, 2370, 2371, 10416, 7932].entries())
      this.#label(`titleLb${index}`).text = App.tr(text);
    for (const [index, text] of [2376, 2377, 2378, 2393, 10430].entries()) this.button(index + 1).label = App.tr(text);
  }

  #label(name: string): Label {
    return (this as unknown as Record<string, Label>)[name]!;
  }
  protected button(number: number) {
    return [this.btn1, this.btn2, this.btn3, this.btn4, this.btn5][number - 1]!;
  }

  override open(tool?: Tool, type: number = HeroConst.PREVIEW, ..._args: unknown[]): void {
    super.open();
    if (!tool) {
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    this.#givenTool = tool;
    this.worn = type === HeroConst.DETAILS ? this.#find(tool.uid) : undefined;
    this.follow();
  }

  #find(uid: number): { hid: number; pos: number } {
    const { hero } = App.UserData;
    const hid = hero.wearTools[uid] ?? 0;
    return { hid, pos: hero.get(hid)?.pt?.[1] === uid ? 1 : 2 };
  }

  protected piece(): Tool | undefined {
    const { hero, heroTool } = App.UserData;
    if (this.worn) return heroTool.get(hero.get(this.worn.hid)?.pt?.[this.worn.pos] ?? 0);
    return heroTool.get(this.#givenTool.uid) ?? this.#givenTool;
  }

  protected draw(tool: Tool, drawScope: Scope): void {
    const row = HeroToolConfig.equip_tool[tool.tid];
    if (!row) return;
    const [strength, practice] = (['strengthen', 'practice'] as const).map(kind =>
      HeroToolConfig.attributesOf(tool, kind),
    ) as [KV[], KV[]];
    showTool(this, row);
    this.attr01.textFlow = levelText('strengthen', levelWithLimit(tool, 'strengthen', row));
    this.attr21.textFlow = levelText('practice', levelWithLimit(tool, 'practice', row));
    showAttributes([this.attr02], strength);
    showAttributes([this.attr221, this.attr222], practice);
    this.#showPair('strengthen', 1, 10419);
    this.#showPair('practice', 3, 10420);
    const score = HeroToolConfig.calcScore(GameUtils.mergekvs(strength, practice));
    this.labScore.textFlow = this.worn ? App.tr2(10425, Math.floor(exact(score))) : App.tr2(10417, exact(score));
    const sourceLabels = [this.getLb0, this.getLb1, this.getLb2, this.getLb3, this.getLb4, this.getLb5];
    showSources(drawScope, sourceLabels, row);
    this.titleLb4.parent!.excluded = !row.get;
  }

  /** Returns the lower level of both tools, because that one determines the bonus. */
  #pairLevel(kind: UpgradeKind): number {
    const { hero, heroTool } = App.UserData;
    const pt = this.worn && hero.get(this.worn.hid)?.pt;
    return pt ? Math.min(...SLOTS.map(slot => heroTool.get(pt[slot] ?? 0)?.[LEVEL_FIELDS[kind]] ?? 0)) : 0;
  }

  #showPair(kind: UpgradeKind, part: number, conditionText: number): void {
    const { step, reached, next } = pairBonus(kind, this.#pairLevel(kind));
    this.#showStep(`attr${part}1`, step, reached);
    this.#showStep(`attr${part}2`, next?.step ?? 0, next?.total ?? []);
    this.#label(`tipsLb${part}`).textFlow = next ? App.tr2(conditionText, next.step, next.activation) : App.tr2(10422);
  }

  #showStep(name: string, step: number, list: readonly KV[]): void {
    const title = this.#label(`${name}1`);
    title.parent!.excluded = !list.length;
    title.textFlow = App.tr2(10418, step);
    showAttributes([this.#label(`${name}2`), this.#label(`${name}3`)], list, 10421);
  }
}

/** Details of a tool that a general wears, with buttons to raise, remove or replace it. */
export class HeroToolDetailsView extends ToolDetailsView {
  #drawnTool?: Tool;

  override open(tool?: Tool, type: number = HeroConst.DETAILS): void {
    super.open(tool, type);
    this.btn5.excluded = true;
    this.scope.tap(this.btn1, () => this.#raise('strengthen', 0));
    this.scope.tap(this.btn2, () => this.#raise('practice', 1));
    this.scope.tap(this.btn3, this.#takeOff, this);
    this.scope.tap(this.btn4, this.#replace, this);
  }

  protected override draw(tool: Tool, drawScope: Scope): void {
    super.draw(tool, drawScope);
    this.#drawnTool = tool;
    const { hero, heroTool } = App.UserData;
    this.btn1.setRedPoint(heroTool.canStreng(tool.uid));
    this.btn2.setRedPoint(heroTool.canPractice(tool.uid));
    this.btn4.setRedPoint(Boolean(this.worn && hero.canToolWaer(this.worn.hid, this.worn.pos)));
  }

  #raise(kind: UpgradeKind, mode: number): void {
    const tool = this.#drawnTool;
    if (!tool || !this.worn) return;
    if (HeroProxy.inst().isPuttingOn) ui.toast(pleaseWait());
    else if (tool[LEVEL_FIELDS[kind]] >= HeroToolConfig.equip_tool[tool.tid]![kind]) ui.toast(App.tr(2300));
    else App.ViewMgr.open(UPGRADE_VIEW, tool.uid, mode);
  }

  #takeOff(): void {
    if (this.worn) void HeroProxy.inst().toolPutOff(this.worn.hid, this.worn.pos);
  }

  #replace(): void {
    if (!this.worn) return;
    const { hid, pos } = this.worn;
    const country = ItemConfig.getItemData(App.UserData.hero.get(hid)?.tid ?? 0)?.['country'] ?? 0;
    const closesAfterChoice = true;
    App.ViewMgr.open(TOOLS_WINDOW, hid, country, pos, closesAfterChoice, this.#drawnTool?.uid);
  }
}

/** Details of any tool, without buttons that change it. */
export class HeroToolDetails2View extends ToolDetailsView {
  override open(tool?: Tool, type: number = HeroConst.PREVIEW, title?: [string?]): void {
    super.open(tool, type);
    if (title?.[0]) this.frame!.title = title[0];
    for (const number of [1, 2, 3, 4]) this.button(number).excluded = true;
    this.scope.tap(this.btn5, this.closeSelf, this);
  }
}
