import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameData, type RowOf } from '../../core/GameData';
import type { Scope } from '../../core/scope';
import { EXPEDITION_HALL } from '../../core/views/screens';
import type { TerritoryLevelViewSkin, TerritoryViewSkin } from '../../skins.gen';
import { DialogView, ItemConfig, listIn, Row, standFigure, UIUtils, withSkin } from '../../ui';
import { frontierOf, hasReward, progressOf, territory, tokens, tries } from './mode';

/** Ids of views. */
const [ROAD, TASKS] = [51401, 51402];

type Land = RowOf<'territory_type'>;

export const HELP = { part: 'helpBtn', title: 21201, text: 21202 };

/** Shows today's remaining tries, or the tokens when no try is left, and the buttons to buy more. */
export function showTries(scope: Scope, parts: TerritoryViewSkin | TerritoryLevelViewSkin): void {
  const { gp1, gp2, tipNum, com, add1Btn, add2Btn } = parts;
  for (const button of [add1Btn, add2Btn]) scope.tap(button, () => tries.buy());
  territory.follow(scope, () => {
    const { id, held } = tokens();
    gp2.visible = !tries.left && held > 0;
    gp1.visible = !gp2.visible;
    tipNum.textFlow = App.tr2(21200, tries.left);
    com.text = App.tr(21240);
    parts.comIcon.source = ItemConfig.getItemIcon(id);
    parts.comNum.text = String(held);
  }, [CommEvent.DAOJU_GX]);
}

/** The four lands: the player's progress in each, and which of them are closed. */
export class TerritoryView extends withSkin(DialogView, 'TerritoryViewSkin', 'release_territory') {
  protected override readonly dialog = { title: 21233, back: EXPEDITION_HALL, help: HELP };

  override open(): void {
    super.open();
    showTries(this.scope, this);
    this.scope.tap(this.achBtn, () => App.ViewMgr.open(TASKS));
    const grid = { requestedColumnCount: 2, horizontalGap: 12, verticalGap: 12 };
    const list = listIn<Land>(this.scope, this.typeGp, { row: TerritoryTypeItemRenderer, grid });
    territory.follow(this.scope, () => {
      list.refreshList(Object.values(GameData.config['territory_type'] ?? {}));
      this.achBtn.setRedPoint(hasReward());
    });
  }
}

/** Stroke colours of the lands' names. */
const OUTLINES: Record<number, number> = { 1: 0x743316, 2: 0x732c80, 3: 0x744b16, 4: 0x225a0e };

export class TerritoryTypeItemRenderer extends withSkin(Row<Land>, 'TerritoryTypeItemRendererSkin') {
  protected draw({ id, icon, name }: Land): void {
    const { tc: closedLands, nid: figures } = territory.data;
    const closedDays = closedLands[id];
    this.imgTy.source = icon;
    Object.assign(this.labelTy, { text: App.tr(name), strokeColor: OUTLINES[id] });
    this.carnet.textFlow = App.tr2(21212, ...progressOf(id));
    this.tips.visible = Boolean(closedDays);
    if (closedDays) this.tips.text = App.tr(21213, closedDays);
    this.openBtn.label = App.tr(21214);
    this.openBtn.visible = !closedDays;
    for (const part of [this.imgTy, this.modelGp, this.taizi]) UIUtils.setGrayFilter(part, Boolean(closedDays));
    const leader = ItemConfig.getItemData(figures[id] ?? 0);
    if (leader) standFigure(this.scope, this.modelGp, leader['stand'] ?? 0, { scale: 0.8 }).shadow.visible = false;
    this.scope.tap(this.openBtn, () => App.ViewMgr.open(ROAD, ...frontierOf(id)));
  }
}
