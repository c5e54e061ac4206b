import { spendingTime } from '../../activity/festivals/drops/activity';
import { App } from '../../core/App';
import { contributions, safely } from '../../core/contributions';
import { pairs } from '../../core/kv';
import { DateUtils, ItemConfig, TWO_UNITS } from '../../ui';
import { type GoodsRow, ShopConfig } from './ShopConfig';

declare module '../../core/contributions' {
  interface Contributions {
    /** Stars that the player has won in the pavilion: its shop sells by them. */
    pavilionStars?: (() => number)[];
  }
}

/** What sets single shops apart from all others. */
export interface ShopRule {
  /** A line over the goods. */
  line?: () => string | undefined;
  /** Why some goods are not sold to the player yet. */
  lock?: (goods: GoodsRow) => string | undefined;
  /** The picture at a good's corner. */
  badge?: (goods: GoodsRow) => string | undefined;
  /** Goods of which the player is asked before they are exchanged for others. */
  precious?: (goods: GoodsRow) => boolean;
}

/** Serves as any artifact. */
const WILD = 30_011;

const soldItem = ({ commodity }: GoodsRow): number => pairs(commodity)[0]?.k ?? 0;
const stars = (): number => safely('stars', () => contributions.all('pavilionStars')[0]?.() ?? 0, 0);

function dropEventLeft(): string | undefined {
  const left = spendingTime();
  return left > 0 ? App.tr(4531, DateUtils.formatByType(left, TWO_UNITS)) : undefined;
}

/** Artifacts are marked whose bearer stands in a line-up. */
function artifactBadge(goods: GoodsRow): string | undefined {
  if (!goods.discount) return undefined;
  const item = soldItem(goods);
  if (item === WILD) return 'sd_fonts_ty_png';
  const bearer = ItemConfig.getItemData(item)?.['hero'];
  return App.UserData.battle.getBattleHeroTemplates().includes(Number(bearer)) ? 'gq_imh_ysz_png' : undefined;
}

export const RULES: Record<number, ShopRule> = {
  104: { line: dropEventLeft },
  302: { badge: artifactBadge },
  303: {
    precious: goods =>
      (ItemConfig.getItemData(soldItem(goods))?.quality ?? 0) >= Number(ShopConfig.init['confirm']?.value),
  },
  400: {
    line: () => App.tr(19225, stars()),
    lock: ({ condition }) => (stars() < condition ? App.tr(19226, condition) : undefined),
  },
};
