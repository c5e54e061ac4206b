import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { HeroConfig } from '../../hero/HeroConfig';
import { DialogView, type IconData, ItemIconView, icons, listIn, withSkin } from '../../ui';

/** A prize with its probability, from 0 to 1. */
export interface PossiblePrize extends KV {
  chance: number;
}

/** Formats a share as a percentage, with two decimals if needed. */
export function percent(share: number): string {
  const value = Math.round(share * 10_000) / 100;
  return `${Number.isInteger(value) ? value : value.toFixed(2)}%`;
}

const HERO = 2;
const GRID = { requestedColumnCount: 4, horizontalGap: 26, verticalGap: 14 };

/** Returns the quality of an item. For generals, it depends on the stars. */
const qualityOf = ({ itemData }: IconData): number =>
  itemData.type === HERO ? HeroConfig.getStarQuality(Number(itemData['star'])) : itemData.quality;

/** Returns icons of the prizes with their probabilities, the best first. */
export const iconsWithChances = (prizes: readonly PossiblePrize[]): IconData[] =>
  prizes
    .flatMap(({ chance, ...prize }) => icons([prize], { bottomText: percent(chance), textSize: 20 }))
    .sort((one, other) => qualityOf(other) - qualityOf(one));

/** Dialog with all possible prizes. */
export abstract class PrizesView extends withSkin(DialogView, 'TreasurePreviewSkin') {
  /** Id of the text above the list. */
  protected abstract readonly introduction: number;

  protected show(prizes: IconData[]): void {
    this.previewLb.text = App.tr(this.introduction);
    const list = listIn<IconData>(this.scope, this.itemGrp, { row: ItemIconView, grid: GRID });
    list.refreshList(prizes);
    list.scrollToTop();
  }
}
