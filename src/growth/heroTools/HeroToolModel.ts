import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { type KV, pairs } from '../../core/kv';
import { ui } from '../../core/ui';
import type { Worn } from '../../hero/Hero';
import { CRAFT_MS } from '../../hero/replies';
import { ItemConfig } from '../../ui/items/ItemConfig';
import { HeroToolConfig, LEVEL_FIELDS, type Tool, type UpgradeKind } from './HeroToolConfig';
import { HeroToolVo } from './HeroToolVo';

/** Changes in replies. New tools come by push. */
export interface Changed {
  htv?: Tool;
  /** Ids of tools that are gone. */
  rm?: number[];
  /** Tools that have lost their levels. */
  rs?: Tool[];
  /** Gained items. */
  ob?: KV[];
}

const COUNTRIES = [1, 2, 3, 4];
const NONE = '-1';

/** Model of the tools, the generals' own weapons. */
export class HeroToolModel extends BaseModel {
  /** All tools of the player, worn or not. */
  htvs: Tool[] = [];
  heroToolVo = new HeroToolVo(uid => this.get(uid));
  #spareCache?: { worn: Worn; byKind: Map<number, number[]> };

  loadRes({ htvs }: { htvs?: Tool[] }): void {
    this.htvs = htvs ?? this.htvs;
    this.#spareCache = undefined;
  }

  get(uid: number): Tool | undefined {
    return this.htvs.find(tool => tool.uid === uid);
  }

  scoreOf(uid: number): number {
    return this.heroToolVo.get(uid).fenv?.score ?? 0;
  }

  // ---- spare tools -------------------------------------------------------------------------------------------------

  /** Returns how many tools of a type nobody wears and nobody has raised. */
  getCount(tid: number, excluded: readonly number[] = []): number {
    return (this.#spare.get(Number(tid)) ?? []).filter(uid => !excluded.includes(uid)).length;
  }

  /** Spare tools by type. Red dots check every recipe, so this is cached until the tools or their wearers change. */
  get #spare(): Map<number, number[]> {
    const worn = App.UserData.find('hero')?.wearTools ?? {};
    if (this.#spareCache?.worn !== worn) {
      const byKind = new Map<number, number[]>();
      for (const { uid, tid, slv, plv } of this.htvs)
        if (!worn[uid] && !slv && !plv) byKind.set(tid, [...(byKind.get(tid) ?? []), uid]);
      this.#spareCache = { worn, byKind };
    }
    return this.#spareCache.byKind;
  }

  // ---- red dots ----------------------------------------------------------------------------------------------------

  canStreng(uid: number): boolean {
    return this.#upgradable(uid, 'strengthen') !== undefined;
  }

  /** Whether a tool can be practised. A level that consumes no tools shows no red dot. */
  canPractice(uid: number): boolean {
    const tool = this.#upgradable(uid, 'practice');
    const fodder = tool && HeroToolConfig.fodderOf(tool, tool.plv + 1);
    return Boolean(fodder && this.getCount(fodder.k, [uid]) >= fodder.v);
  }

  #upgradable(uid: number, kind: UpgradeKind): Tool | undefined {
    const tool = this.get(uid);
    if (!tool || tool[LEVEL_FIELDS[kind]] >= (HeroToolConfig.equip_tool[tool.tid]?.[kind] ?? 0)) return undefined;
    return App.UserData.bag.canConsume(HeroToolConfig.costOf(kind, tool[LEVEL_FIELDS[kind]] + 1)) ? tool : undefined;
  }

  /** Whether the smith can make a tool of this type now. Despite the name, this is not about wearing it. */
  canEquipToolById(tid: number): boolean {
    const row = HeroToolConfig.equip_tool[tid];
    if (!row?.synthetise || String(row.synthetise) === NONE) return false;
    const [source] = pairs(row.synthetise) as [KV];
    return ItemConfig.getItemCount(ItemConfig.resourceIds.coin) >= row.coin && this.getCount(source.k) >= source.v;
  }

  canEquipToolByCountry(country: number): boolean {
    return Object.values(HeroToolConfig.equip_tool).some(
      row => row.country === country && this.canEquipToolById(row.id),
    );
  }

  canEquipTool(): boolean {
    return COUNTRIES.some(country => this.canEquipToolByCountry(country));
  }

  // ---- changes -----------------------------------------------------------------------------------------------------

  rm(...uids: number[]): void {
    this.htvs = this.htvs.filter(({ uid }) => !uids.includes(uid));
    this.#changed();
  }

  /** Adds new tools, and updates the levels of known ones. */
  take(tools: readonly Tool[]): void {
    for (const tool of tools) {
      const own = this.get(tool.uid);
      if (own) Object.assign(own, { slv: tool.slv, plv: tool.plv });
      else this.htvs.push(tool);
      this.heroToolVo.markUpdate(tool.uid);
    }
    this.#changed();
  }

  #changed(): void {
    this.#spareCache = undefined;
    App.UserData.hero.announceNew();
  }

  strengthRes({ htv }: Changed): void {
    this.#grow(htv);
    ui.toast(App.tr(7903));
  }

  practiceRes({ htv, rm = [] }: Changed): void {
    this.#grow(htv);
    this.rm(...rm);
    ui.toast(App.tr(7905));
  }

  #grow(tool: Tool | undefined): void {
    if (tool && this.get(tool.uid)) this.take([tool]);
  }

  decomposeRes({ rm = [], rs = [], ob }: Changed): void {
    this.rm(...rm);
    this.take(rs);
    ui.gains(ob);
  }

  syntheticRes({ rm = [], ob = [] }: Changed): void {
    this.rm(...rm);
    const counts = new Map<number, number>();
    for (const { k, v } of ob) counts.set(k, (counts.get(k) ?? 0) + v);
    const gained = [...counts].map(([k, v]) => ({ k, v }));
    App.TimerManager.doTimer(CRAFT_MS, 1, () => ui.gains(gained), this);
  }
}
