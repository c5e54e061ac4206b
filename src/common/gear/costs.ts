import { type Label, type List, Rows } from '../../engine';
import { type IconData, ItemConfig, type ItemIconView, Row, StringUtils, withSkin } from '../../ui';
import { type Cost, ownedCount } from '../pay';

export { type Cost, ownedCount, payAll } from '../pay';

const ENOUGH = '#479000';
const LACK = '#AD1800';

/** Returns owned and needed amount as "3/5", in green or red. */
export function stockText(cost: Cost): string {
  const [have, need] = [ownedCount(cost), cost.v].map(count => StringUtils.getResourcesStr(count));
  return `<font color="${ownedCount(cost) >= cost.v ? ENOUGH : LACK}">${have}/${need}</font>`;
}

export interface CostCell extends IconData {
  /** Markup below the icon. */
  textCount: string;
  labCostY?: number;
}

/** An item that an upgrade costs, with the owned and the needed amount. */
export class ArtifactDetailsUpgradeItemCostItemRenderer extends withSkin(
  Row<CostCell>,
  'ArtifactDetailsUpgradeItemCostSkin',
) {
  declare icon: ItemIconView;
  declare labCount: Label;

  protected draw(data: CostCell): void {
    this.icon.data = data;
    this.labCount.textFlow = StringUtils.formatTextFlow(data.textCount);
    if (data.labCostY !== undefined) this.labCount.y = data.labCostY;
  }
}

export const costCells = (costs: readonly Cost[]): CostCell[] =>
  costs.flatMap(cost => {
    const itemData = ItemConfig.getItemData(cost.k);
    return itemData ? [{ itemData, scale: 0.9, isBottom: false, textCount: stockText(cost) }] : [];
  });

/** Shows what an upgrade costs in a list. */
export function showCosts(list: List, costs: readonly Cost[]): void {
  list.renderer = ArtifactDetailsUpgradeItemCostItemRenderer;
  list.rows = new Rows(costCells(costs));
}
