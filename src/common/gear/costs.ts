import { type Label, type List, Rows } from '../../engine';
import { type IconData, ItemConfig, type ItemIconView, Row, StringUtils, withSkin } from '../../ui';
import { type Cost, held } from '../pay';

export { type Cost, held, payAll } from '../pay';

const ENOUGH = '#479000';
const LACK = '#AD1800';

/** "3/5", in the colour of what is enough or short. */
export function stockText(cost: Cost): string {
  const [have, need] = [held(cost), cost.v].map(count => StringUtils.getResourcesStr(count));
  return `<font color="${held(cost) >= cost.v ? ENOUGH : LACK}">${have}/${need}</font>`;
}

export interface CostCell extends IconData {
  /** Markup under the icon. */
  textCount: string;
  labCostY?: number;
}

/** A thing that a step uses up, with how many there are and how many it takes. */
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

export const costCells = (costs: readonly Cost[], look: Partial<IconData> = {}): CostCell[] =>
  costs.flatMap(cost => {
    const itemData = ItemConfig.getItemData(cost.k);
    return itemData ? [{ itemData, scale: 0.9, isBottom: false, textCount: stockText(cost), ...look }] : [];
  });

/** Fills a list with what a step uses up. */
export function showCosts(list: List, costs: readonly Cost[], look: Partial<IconData> = {}): void {
  list.renderer = ArtifactDetailsUpgradeItemCostItemRenderer;
  list.rows = new Rows(costCells(costs, look));
}
