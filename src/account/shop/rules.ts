import { spendingTimeLeft } from '../../activity/festivals/drops/activity';
import { App } from '../../core/App';
import { contributions, safely } from '../../core/contributions';
import { pairs } from '../../core/kv';
import { DateUtils, ItemConfig, TWO_UNITS } from '../../ui';
import { type GoodsRow, ShopConfig } from './ShopConfig';

declare module '../../core/contributions' {
  interface Contributions {
    /** Returns the player's stars in the pavilion, which unlock goods in its shop. */
    pavilionStars?: (() => number)[];
  }
}

/** Special rules of a shop. */
export interface ShopRule {
  /** Returns a text above the goods. */
  line?: () => string | undefined;
  /** Returns the reason why the player cannot buy an item yet. */
  lock?: (goods: GoodsRow) => string | undefined;
  /** Returns the picture at the corner of an item. */
  badge?: (goods: GoodsRow) => string | undefined;
  /** Whether to ask before a refresh replaces this item. */
  precious?: (goods: GoodsRow) => boolean;
}

/** Item that can replace any artifact. */
const UNIVERSAL_ARTIFACT = 30_011;

const soldItem = ({ commodity }: GoodsRow): number => pairs(commodity)[0]?.k ?? 0;
const stars = (): number => safely('stars', () => contributions.all('pavilionStars')[0]?.() ?? 0, 0);

function dropEventLeft(): string | undefined {
  const left = spendingTimeLeft();
  return left > 0 ? App.tr(4531, DateUtils.formatByType(left, TWO_UNITS)) : undefined;
}

/** Marks artifacts of generals who are in a line-up. */
function artifactBadge(goods: GoodsRow): string | undefined {
  if (!goods.discount) return undefined;
  const item = soldItem(goods);
  if (item === UNIVERSAL_ARTIFACT) return 'sd_fonts_ty_png';
  const bearer = ItemConfig.getItemData(item)?.['hero'];
  return App.UserData.battle.getBattleHeroTemplates().includes(Number(bearer)) ? 'gq_imh_ysz_png' : undefined;
}

/** Rules by shop: of the drop event (104), artifacts (302), souls of war (303), and the pavilion (400). */
export const RULES: Record<number, ShopRule> = {
  104: { line: dropEventLeft },
  302: { badge: artifactBadge },
  303: {
    // The setting `confirm` is the lowest quality of precious items.
    precious: goods =>
      (ItemConfig.getItemData(soldItem(goods))?.quality ?? 0) >= Number(ShopConfig.init['confirm']?.value),
  },
  400: {
    line: () => App.tr(19225, stars()),
    lock: ({ condition }) => (stars() < condition ? App.tr(19226, condition) : undefined),
  },
};
