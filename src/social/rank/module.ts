import { RankConfig } from '../../common/boards/RankConfig';
import { RankType } from '../../common/boards/RankType';
import { App } from '../../core/App';
import type { Jump } from '../../core/contributions';
import { defineModule } from '../../core/module';
import { RANKINGS_WINDOW } from '../../core/views/screens';
import { RankEvent } from './RankEvent';
import { RankModel } from './RankModel';
import { RankProxy } from './RankProxy';

const LEADERBOARDS = 17;

/** Returns the link to a board, which opens together with the systems that it ranks. */
const board = (type: RankType, ...systems: number[]): Jump => ({
  systems: [LEADERBOARDS, ...systems],
  view: RANKINGS_WINDOW,
  args: [type],
});

export default defineModule({
  configs: { RankConfig },
  models: { rank: RankModel },
  loginRequests: { 5322: () => RankProxy.inst().loadWorshipInfo() },
  reds: {
    [LEADERBOARDS]: {
      on: [RankEvent.UPDATE_RANK, RankEvent.RANK_MOBAI, RankEvent.RANK_PUSH],
      test: () => App.UserData.rank.getRanklRed(),
    },
  },
  jumps: {
    1400: board(RankType.FightingPowerRank),
    1401: board(RankType.UnionRank, 11),
    1402: board(RankType.ExamRank, 9),
    1403: board(RankType.Diffcultroad, 23),
    1404: board(RankType.PlayGames, 14),
    1405: board(RankType.CampTrial, 36),
    1406: board(RankType.Artiface, 3),
    1407: board(RankType.TombCompetition, 26),
    1408: board(RankType.WarriorSoul, 4),
    1409: board(RankType.StartCount),
    1410: board(RankType.HeroTool, 35),
    1411: board(RankType.HeroLv, 1),
    1412: board(RankType.HeroQn, 60),
    1413: board(RankType.XlNum, 61),
  },
});
