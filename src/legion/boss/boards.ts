import { RankConfig } from '../../common/boards/RankConfig';
import { RankType } from '../../common/boards/RankType';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { Board, type CommonListBase, DialogView, listIn, Row, showPlace, withSkin } from '../../ui';
import { addFreePlaces, showAwards } from '../places';
import type { BossRank } from './types';
import { UnioBossConfig } from './UnioBossConfig';
import { UnioBossEvent } from './UnioBossEvent';
import { UnioBossProxy } from './UnioBossProxy';

const MEMBERS_BOARD = 43505;
const BOARD = 43501;
const PAGE_SIZE = 20;
const UNRANKED = -1;
/** Gap between the rewards of a row. */
const REWARD_GAP = 2;

interface Place {
  inf?: BossRank;
  /** Starts at 1. */
  index: number;
  /** Type of the leaderboard. */
  ty: number;
}

/** A place on a leaderboard with its rewards, even if nobody has it yet. */
export class UnioBossRankItemRenderer extends withSkin(Row<Place>, 'UnioBossRankItemRendererSkin') {
  protected draw({ inf, index, ty }: Place): void {
    showPlace(index, this.bitmapLabel, this.imgRank);
    showAwards(this.scope, this.listAward, UnioBossConfig.judgeAward(inf?.r || index, ty), REWARD_GAP);
    const columns = (RankConfig.rank[ty]?.sort ?? '').split(',');
    const shown = (key: 'n' | 'ln' | 'p') => String((columns.includes(key) && inf?.[key]) || '');
    this.n.text = shown('n');
    this.ln.text = shown('ln');
    this.p.text = inf ? shown('p') : '0';
    this.s.text = inf ? (inf.sn ?? '') : App.tr(7823);
    for (const label of [this.n, this.ln, this.s]) label.includeInLayout = label.visible = label.text !== '';
  }
}

abstract class BossBoardView extends withSkin(DialogView, 'UnioBossRankViewSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [index, title] of [this.labelTitle0, this.labelTitle1, this.labelTitle2].entries())
      title.text = App.tr(7811 + index);
    this.btnHarm.label = App.tr(7824);
  }

  protected get places(): CommonListBase<Place> {
    return listIn<Place>(this.scope, this.listRankAward, { row: UnioBossRankItemRenderer });
  }

  /** Shows the place of the player or of his legion, and the rewards for `awardPlace`. */
  protected showOwn(ty: number, place: number | undefined, awardPlace = place): void {
    const isLegion = ty === RankType.UnioBoss_Unio;
    this.labelMyRank.textFlow = App.tr2(isLegion ? 7819 : 7818, place ?? App.tr(7817));
    this.labelTip.text = App.tr(place ? 7816 : isLegion ? 7846 : 7847);
    showAwards(this.scope, this.listAward, awardPlace ? UnioBossConfig.judgeAward(awardPlace, ty) : [], REWARD_GAP);
  }

  protected showScore(score: number | undefined): void {
    this.labelMyscore.visible = this.labelMyscore.includeInLayout = score !== undefined;
    if (score !== undefined) this.labelMyscore.textFlow = App.tr2(7852, score);
  }
}

const placeOf = (entry: { r: number } | undefined): number | undefined =>
  entry && entry.r !== UNRANKED && entry.r ? entry.r : undefined;

/** Leaderboard of players or legions by their score against the boss. */
export class UnioBossRankView extends BossBoardView {
  ty: number = RankType.UnioBoss_Member;
  #board!: Board;
  #rows: Place[] = [];

  override open(ty: number): void {
    super.open();
    this.ty = ty;
    const isLegion = ty === RankType.UnioBoss_Unio;
    this.bg.title = App.tr(isLegion ? 7815 : 7814);
    this.btnHarm.visible = isLegion;
    this.scope.tap(this.btnHarm, this.#openMembersBoard, this);
    this.places.refreshList([]);
    this.places.setListEndCallback(() => this.#onListEnd());
    this.scope.load(this.#reload, this);
    const { refreshInterval } = RankConfig.rank[ty] ?? {};
    if (refreshInterval) this.scope.every(refreshInterval * 1000, this.#reload, this);
  }

  #reload(): void {
    this.#board = new Board({ type: this.ty, size: PAGE_SIZE });
    this.#loadPage();
  }

  #loadPage(): void {
    const board = this.#board;
    this.scope.wait(board.more(), loaded => {
      if (loaded && board === this.#board) this.#draw();
    });
  }

  #draw(): void {
    const { places, me, isWhole } = this.#board;
    this.#rows = places.map((inf, index) => ({ inf, index: index + 1, ty: this.ty }));
    if (isWhole) this.#addFree();
    this.places.refreshList(this.#rows);
    this.showOwn(this.ty, placeOf(me));
    this.showScore(this.ty === RankType.UnioBoss_Unio ? undefined : placeOf(me) ? me!['p'] : 0);
  }

  /** Called when the list is scrolled to its end. Loads the next page, or adds free places. */
  #onListEnd(): void {
    if (!this.#board.isWhole) this.#loadPage();
    else if (this.#addFree()) this.places.refreshList(this.#rows);
  }

  #addFree(): boolean {
    const maxPlaces = UnioBossConfig.setting(this.ty === RankType.UnioBoss_Unio ? 'rankShow1' : 'rankShow');
    return addFreePlaces(this.#rows, maxPlaces, index => ({ index, ty: this.ty }));
  }

  #openMembersBoard(): void {
    if (App.UserData.unio.getLegion()?.id) App.ViewMgr.open(MEMBERS_BOARD);
    else ui.toast(App.tr(7820));
  }
}

/** Leaderboard of the members of the player's legion. */
export class UnioBossMemberRankView extends BossBoardView {
  protected override readonly dialog = { title: 7814 };
  #members: BossRank[] = [];

  override open(): void {
    super.open();
    this.btnHarm.visible = false;
    this.showScore(undefined);
    this.#members = [];
    this.places.refreshList([]);
    this.scope.on(UnioBossEvent.LEGION_BOSS_LOAD_LEGMEB_RANK, ({ data }) => {
      this.#members = data?.as ?? [];
      this.#draw();
    });
    // The rewards depend on the boss.
    this.scope.on(UnioBossEvent.LEGION_BOSS_PUSH, this.#draw, this);
    this.scope.load(() => UnioBossProxy.inst().legionBossMemberRankReq());
  }

  override closeSelf(): void {
    App.ViewMgr.open(BOARD, RankType.UnioBoss_Unio);
    super.closeSelf();
  }

  /** Shows the player's place among the members, but the reward for his place among all players. */
  #draw(): void {
    const members = this.#members;
    const ty = RankType.UnioBoss_Member;
    this.places.refreshList(members.map((inf, index) => ({ inf, index: index + 1, ty })));
    const own = members.findIndex(({ i }) => i === App.UserData.avatar.id);
    const rank = placeOf(members[own]);
    this.showOwn(ty, rank && own + 1, rank);
  }
}
