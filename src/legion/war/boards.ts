import { RankConfig } from '../../common/boards/RankConfig';
import { RankType } from '../../common/boards/RankType';
import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import type { Image, Label, RendererClass } from '../../engine';
import { type CommonListBase, escapeText, type IconData, listIn, Row, showPlace, withSkin } from '../../ui';
import { addFreePlaces, showAwards } from '../places';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import { TabPopup } from './TabPopup';
import type { WarRank, WarRankPage } from './types';
import type { UnioBattleModel } from './UnioBattleModel';
import { UnioBattleProxy } from './UnioBattleProxy';

const PAGE_SIZE = 10;

const war = (): UnioBattleModel => App.UserData.unioBattle;

/** A place on a leaderboard, which may be free. */
interface Place {
  rank: number;
  inf?: WarRank;
}

/** Whether a leaderboard shows a column: "r" for the ranks, "ln" for the legions' names. */
const hasColumn = (board: RankType, column: string): boolean =>
  (RankConfig.rank[board]?.sort ?? '').split(',').includes(column);

function showRank(
  { labelRank, imgRank }: { labelRank: Label; imgRank: Image },
  { rank }: Place,
  board: RankType,
): void {
  showPlace(rank, labelRank, imgRank);
  if (!hasColumn(board, 'r')) labelRank.visible = imgRank.visible = false;
}

export class UnioBattleRankItemRenderer extends withSkin(Row<Place>, 'UnioBattleRankItemRendererSkin') {
  protected draw(place: Place): void {
    const { rank, inf } = place;
    showRank(this, place, RankType.UnioBattle);
    const name = inf ? App.tr2(7355, escapeText(inf.sn), escapeText(inf.ln)) : App.tr2(7354);
    this.rankName.textFlow = hasColumn(RankType.UnioBattle, 'ln') ? name : [];
    showAwards(this.scope, this.listAward, UnioConfig.getAward(rank));
  }
}

export class UnioBattleWinItemRenderer extends withSkin(Row<Place>, 'UnioBattleWinItemRendererSkin') {
  protected draw(place: Place): void {
    const { rank, inf } = place;
    const showsLegion = hasColumn(RankType.UnioBattleWin, 'ln');
    showRank(this, place, RankType.UnioBattleWin);
    this.uName.text = (showsLegion && inf?.ln) || '';
    this.asver.text = inf ? inf.sn : showsLegion ? App.tr(7359) : '';
    this.aName.text = inf?.n ?? '';
    this.wNum.text = String(inf?.p ?? '');
    showAwards(this.scope, this.listAward, UnioConfig.getWinAward(rank));
  }
}

interface BoardRules {
  /** Legions (1) or players (2). */
  type: 1 | 2;
  page: () => WarRankPage | undefined;
  row: RendererClass;
  /** Text ids of the headings by part; `undefined` hides a heading. */
  headings: Record<'rank' | 'rankName' | 'rankAward' | 'win', number | undefined>;
  /** Returns the number of displayed places, including free ones. */
  placeCount: () => number;
  /** Text id for the rank of the player or of his legion. */
  ownRankText: number;
  awards: (rank: number) => IconData[];
}

/** Base of the war's leaderboards, with the rewards for each place. */
abstract class WarBoardView extends withSkin(TabPopup, 'UnioBattleRankViewSkin') {
  protected abstract readonly board: BoardRules;
  #rows: Place[] = [];

  override open(): void {
    super.open();
    for (const [part, text] of Object.entries(this.board.headings)) {
      const heading = this[part as keyof BoardRules['headings']];
      heading.visible = text !== undefined;
      if (text) heading.text = App.tr(text);
    }
    this.scope.on(UnioEvent.CROSS_LEGION_LOOK_RANK, this.#draw, this);
    this.#list.setListEndCallback(() => this.#onListEnd());
    this.#rows = [];
    this.#list.refreshList(this.#rows);
    this.scope.load(() => this.#load(1));
  }

  get #list(): CommonListBase<Place> {
    return listIn<Place>(this.scope, this.places, { row: this.board.row });
  }

  #load(currPage: number): void {
    void UnioBattleProxy.inst().roadRankLookReq({ type: this.board.type, size: PAGE_SIZE, currPage });
  }

  #draw(): void {
    const page = this.board.page();
    if (!page) return;
    this.#rows = page.rk.map((inf, index) => ({ rank: index + 1, inf }));
    if (page.currPage >= page.allPage) this.#addFree();
    this.#list.refreshList(this.#rows);
    if (page.currPage === 1) this.#list.scrollToTop();
    this.#showOwn(page);
  }

  /** Called when the list is scrolled to its end. Loads the next page, or adds free places. */
  #onListEnd(): void {
    const page = this.board.page();
    if (!page || !this.#rows.length) return;
    if (page.currPage < page.allPage) this.#load(page.currPage + 1);
    else if (this.#addFree()) this.#list.refreshList(this.#rows);
  }

  #addFree(): boolean {
    return addFreePlaces(this.#rows, this.board.placeCount(), rank => ({ rank }));
  }

  #showOwn({ me }: WarRankPage): void {
    const { ownRankText, awards } = this.board;
    const placed = me >= 1;
    this.labelMyRank.textFlow = App.tr2(ownRankText, placed ? me : App.tr(7351));
    this.labelTip.textFlow = App.tr2(placed ? 7353 : 7352);
    showAwards(this.scope, this.listAward, placed ? awards(me) : []);
  }
}

export class UnioBattleRankView extends WarBoardView {
  protected readonly board: BoardRules = {
    type: 1,
    page: () => war().unioBattleRankInfo,
    row: UnioBattleRankItemRenderer,
    headings: { rank: 7347, rankName: 7348, rankAward: 7349, win: undefined },
    placeCount: () => RankConfig.rank[RankType.UnioBattle]?.rankingnum ?? 0,
    ownRankText: 7350,
    awards: UnioConfig.getAward,
  };
}

export class UnioBattleWinView extends WarBoardView {
  protected readonly board: BoardRules = {
    type: 2,
    page: () => war().unioBattleWinRankInfo,
    row: UnioBattleWinItemRenderer,
    headings: { rank: 7347, rankName: undefined, rankAward: 7349, win: 7365 },
    placeCount: () => Number(setting('legionwar_init', 'lowestNum')),
    ownRankText: 7368,
    awards: UnioConfig.getWinAward,
  };
}
