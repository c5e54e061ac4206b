import { App } from '../../core/App';
import { TOOLS_SYSTEM } from '../../core/systems';
import { type GearKind, unworn } from '../../hero/gearKinds';
import { type ChoiceData, ItemConfig } from '../../ui';
import { HeroToolConfig, type Tool, type ToolRow } from './HeroToolConfig';

/** Tool that nobody wears, in a list from which the player selects. */
export interface ToolPick extends ChoiceData {
  id: number;
  itemData: ToolRow;
  tool: Tool;
}

/** Returns the tools that nobody wears for a slot; 0 means any. */
export function unwornTools(place: number): ToolPick[] {
  const { wearTools } = App.UserData.hero;
  return App.UserData.heroTool.htvs.flatMap(tool => {
    const itemData = HeroToolConfig.equip_tool[tool.tid];
    if (!itemData || wearTools[tool.uid]) return [];
    if (place && itemData.position !== place) return [];
    return [{ tool, id: tool.uid, itemData, extra: { slv: tool.slv, plv: tool.plv }, popItemTips: false }];
  });
}

/** Tools as a kind of gear. */
export const tools: GearKind = {
  worn: 'pt',
  slots: 2,
  system: TOOLS_SYSTEM,
  unusedIds: () =>
    unworn(
      App.UserData.heroTool.htvs.map(({ uid }) => uid),
      App.UserData.hero.wearTools,
    ),
  piece(uid) {
    const tid = App.UserData.heroTool.get(uid)?.tid ?? 0;
    const row = HeroToolConfig.equip_tool[tid];
    return row && { tid, rank: row.quality, slot: row.position };
  },
  extra(uid) {
    const tool = App.UserData.heroTool.get(uid);
    return tool && { slv: tool.slv, plv: tool.plv };
  },
  fits: ({ tid }, { tid: hero }) =>
    HeroToolConfig.equip_tool[tid]!['country'] === ItemConfig.getItemData(hero)?.['country'],
  canUpgrade: uid => App.UserData.heroTool.canStreng(uid),
  canRefine: uid => App.UserData.heroTool.canPractice(uid),
};
