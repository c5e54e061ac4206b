import { follow } from '../../../common/activity/follow';
import { RankConfig } from '../../../common/boards/RankConfig';
import { bindShareButton } from '../../../common/share';
import { App } from '../../../core/App';
import type { Label } from '../../../engine';
import {
  DialogView,
  escapeText,
  type IconData,
  ItemConfig,
  listIn,
  type Place,
  Row,
  StringUtils,
  showBoard,
  showCells,
  showItems,
  withSkin,
} from '../../../ui';
import { activityBoss, BOARD, bossName, prizes, RANK_LOOK } from './activity';

const PAGE_SIZE = 20;
const TIERS_QUERY = { type: BOARD, currPage: 0, size: 10 };
/** `type` of a `LookRequest` whose key is the id of a player in this ranking. */
const RANKED_LINE_UP = 7;

const shortNumber = (value = 0): string => StringUtils.getResourcesStr(value);

function showOwn(view: { labRank: Label; labScore: Label }): void {
  // The player's place and total damage.
  const { mr, td } = activityBoss.data;
  view.labRank.textFlow = App.tr2(14116, mr > 0 ? mr : App.tr(14118));
  view.labScore.textFlow = App.tr2(14117, shortNumber(td));
}

/** Places with the same prizes, and the player who currently holds the last of them. */
interface Tier {
  rank: [first: number, last: number];
  rewardList: { k: number; v: number }[];
  name: string;
  playerRank: number;
  score: number;
}

export class ActivityBossRankItemRenderer extends withSkin(Row<Tier>, 'ActivityBossRankItemRendererSkin') {
  protected override draw({ rank: [first, last], rewardList, name, playerRank, score }: Tier): void {
    const isSinglePlace = first === last;
    const places = isSinglePlace ? first : `${first}-${last}`;
    this.labRank.textFlow = name && isSinglePlace ? App.tr2(14113, places, escapeText(name)) : App.tr2(14112, places);
    this.labScore.visible = score !== 0;
    this.labScore.textFlow = isSinglePlace
      ? App.tr2(14114, shortNumber(score))
      : App.tr2(14115, playerRank, shortNumber(score));
    showItems(this.scope, this.rewardGroup, rewardList, { gap: 15, scale: 0.9 });
  }
}

/** Prizes by place, and the players who currently hold them. */
export class ActivityBossRankView extends withSkin(DialogView, 'ActivityBossRankSkin') {
  protected override readonly dialog = { title: 14129 };

  override open(): void {
    super.open();
    this.scope.on(RANK_LOOK, this.#drawTiers, this);
    this.scope.load(() => void activityBoss.proxy.loadRankLookReq(TIERS_QUERY));
    follow(this.scope, activityBoss, { draw: () => this.#draw() });
  }

  #draw(): void {
    const { data } = activityBoss;
    showOwn(this);
    const own = prizes(data).find(({ start, end }) => start <= data.mr && data.mr <= end);
    this.imgReward.visible = this.rewardGroup.visible = Boolean(own);
    this.labNone.visible = !own;
    if (own) showItems(this.scope, this.rewardGroup, own.obs, { gap: 15, scale: 0.8 });
  }

  #drawTiers(): void {
    const { data, model } = activityBoss;
    if (!model.rankInfo) return;
    const holders: Partial<Place>[] = model.rankInfo.as ?? [];
    const tiers = prizes(data).map(({ start, end, obs }, index): Tier => {
      const { n: name = '', r: playerRank = end, ['p']: score = 0 } = holders[index] ?? {};
      return { rank: [start, end], rewardList: obs, name, playerRank, score };
    });
    listIn<Tier>(this.scope, this.itemGroup, { row: ActivityBossRankItemRenderer, gap: 8 }).refreshList(tiers);
  }
}

export class ActivityBossLineUpItemRenderer extends withSkin(Row<Place>, 'ActivityBossRankItemRendererSkin') {
  protected override draw({ r, n = '', ['p']: score, ['i']: key = 0, ['zr']: lineUp = {} }: Place): void {
    this.labRank.textFlow = App.tr2(14113, r, escapeText(n));
    this.labScore.textFlow = App.tr2(14114, shortNumber(score));
    const generals = Object.entries<{ tid: number; lv: number; sr: number }>(lineUp);
    const cells = generals.flatMap(([pos, { tid, lv, sr: star }]): IconData[] => {
      const itemData = ItemConfig.getItemData(tid);
      const npcData = { type: RANKED_LINE_UP, key, pos: Number(pos) };
      return itemData ? [{ itemData, lv, star, scale: 0.7, isBottom: false, npcData }] : [];
    });
    showCells(this.scope, this.rewardGroup, cells, { gap: 15 });
  }
}

/** Players with the most damage, and their line-ups. */
export class ActivityBossLineUpView extends withSkin(DialogView, 'ActivityBossLineUpSkin') {
  protected override readonly dialog = { title: 14119 };

  override open(): void {
    super.open();
    this.btnShare.label = App.tr(14130);
    const { rankingnum: most, shareid = 0 } = RankConfig.rank[BOARD] ?? {};
    showBoard(
      this.scope,
      this.itemGroup,
      { type: BOARD, size: PAGE_SIZE, most },
      { row: ActivityBossLineUpItemRenderer },
    );
    bindShareButton(this.scope, this, this.btnShare, () => {
      const { data } = activityBoss;
      return [shareid, data.atmp?.name ?? '', data.mr, bossName(data), data.td];
    });
    const draw = () => {
      showOwn(this);
      this.btnShare.visible = activityBoss.data.mr > 0;
      this.labNone.visible = !this.btnShare.visible;
    };
    follow(this.scope, activityBoss, { draw });
  }
}
