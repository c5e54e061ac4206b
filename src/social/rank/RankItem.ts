import { showLegion, showPlayer } from '../../common';
import { RankConfig } from '../../common/boards/RankConfig';
import { RankType } from '../../common/boards/RankType';
import { type Looks, showHead } from '../../common/players/looks';
import { App } from '../../core/App';
import { RANKINGS_WINDOW } from '../../core/views/screens';
import { type Place, Row, showPlace, withSkin } from '../../ui';
import { rowOf } from './wording';

export class RankItem extends withSkin(Row<Place & Looks>, 'RankItemSkin') {
  protected override draw(place: Place & Looks): void {
    const { localId } = App.UserData.rank;
    const board = RankConfig.rank[localId]!;
    const { first: name, values } = rowOf(board, place);
    showPlace(place.r, this.rankLabel, this.rankImage);
    showHead(this, place, '');
    this.nameLabel.text = String(name ?? '');
    // In the faction trial, `l` is the player's power instead of the level.
    const level = localId === RankType.CampTrial ? undefined : place['l'];
    this.levelLabel.text = String(level ?? '');
    this.levelLabel.parent!.visible = level !== undefined;
    this.fightValueLabel.textFlow = App.tr3(board.type ?? '', ...values);
    this.scope.tap(this, () => openCard(localId, place));
  }
}

function openCard(board: number, { i, sid }: Place): void {
  if (board === RankType.UnionRank) showLegion(i!);
  else
    showPlayer(
      i!,
      { main: RANKINGS_WINDOW, param: [board] },
      board === RankType.ExamRank ? { tsid: sid, rid: board } : {},
    );
}
