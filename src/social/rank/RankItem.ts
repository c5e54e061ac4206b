import { showLegion, showPlayer } from '../../common';
import { RankConfig } from '../../common/boards/RankConfig';
import { RankType } from '../../common/boards/RankType';
import { type Looks, showHead } from '../../common/players/looks';
import { App } from '../../core/App';
import { type Place, Row, showPlace, withSkin } from '../../ui';
import { rowOf } from './wording';

const WINDOW = 31201;

export class RankItem extends withSkin(Row<Place & Looks>, 'RankItemSkin') {
  protected override draw(place: Place & Looks): void {
    const { localId } = App.UserData.rank;
    const board = RankConfig.rank[localId]!;
    const { first: name, values } = rowOf(board, place);
    showPlace(place.r, this.rankLabel, this.rankImage);
    showHead(this, place, '');
    this.nameLabel.text = String(name ?? '');
    this.levelLabel.text = String(place['l'] ?? '');
    this.fightValueLabel.textFlow = App.tr3(board.type ?? '', ...values);
    this.scope.tap(this, () => openCard(localId, place));
  }
}

function openCard(board: number, { i, sid }: Place): void {
  if (board === RankType.UnionRank) showLegion(i!);
  else showPlayer(i!, { main: WINDOW, param: [board] }, board === RankType.ExamRank ? { tsid: sid, rid: board } : {});
}
