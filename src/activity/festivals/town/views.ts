import { RUNNING } from '../../../common/activity/ActivityVo';
import { App } from '../../../core/App';
import { claimable, onlyPlace, prizeRow, RewardState } from '../../../ui';
import { listView } from '../../framework/listView';
import { BRICK, COIN, contributionRewards, glory, prizes, rewardingLevels, TIMBER, tasks } from './activity';
import {
  NationalGloryPersonRankingView,
  NationalGloryRankingRView,
  NationalGloryRankingView,
  TOWN_UNRANKED,
} from './boards';
import { NationalGloryBuildView } from './NationalGloryBuildView';
import { NationalGloryMainView } from './NationalGloryMainView';
import { NationalGloryBuyView, NationalGloryStoreView } from './store';

/** Fields of the activity's record with the player's items. */
const HELD: Record<number, 'co' | 'b' | 'w'> = { [COIN]: 'co', [BRICK]: 'b', [TIMBER]: 'w' };

const NationalGloryTaskView = listView('NationalGloryTaskSkin', {
  list: 'list',
  rows: (_: typeof glory, tab) => tasks(tab),
  tabs: [
    ['btn1', 17618],
    ['btn2', 17619],
  ],
  row: claimable('NationalGloryTaskRendererSkin', {
    words: 'title',
    items: 'list',
    icons: { scale: 0.75 },
    remainingTime: ['time', 17620],
    progress: ['jd', 17641, 17640],
    button: 'eventBtn',
    texts: [17622, 17621],
    stamp: 'ylq',
    drawMore({ eventBtn, jd }, { state }) {
      jd.visible = state !== RewardState.GOT;
      // After the end the links lead nowhere, but completed tasks are still rewarded.
      eventBtn.setEnabled(state !== RewardState.CANT_GET || glory.data.actState === RUNNING);
    },
  }),
});

const NationalGloryBuildTaskView = listView('NationalGloryBuildTaskSkin', {
  title: 17608,
  list: 'list',
  rows: (_: typeof glory) => contributionRewards(),
  row: claimable('NationalGloryBuildTaskItemSkin', {
    words: 'title',
    items: 'list',
    icons: { scale: 0.75 },
    progress: ['jd', 17643, 17642],
    button: 'eventBtn',
    texts: [17622, 17662],
    stamp: 'ylq',
    drawMore({ eventBtn }, { state }) {
      eventBtn.setEnabled(state !== RewardState.CANT_GET);
    },
  }),
});

const prize = prizeRow('NationalGloryRankingReItemSkin', {
  label: 'txt',
  items: 'list',
  medal: 'imgMedal',
  scale: 0.7,
});

const NationalGloryBuildReView = listView('NationalGloryBuildReSkin', {
  title: 17611,
  texts: { txt1: 17609, txt2: 17610, desc: 17612 },
  list: 'list',
  row: prize,
  rows: (_: typeof glory) => rewardingLevels().map(({ level, items }) => ({ label: App.tr(17631, level), items })),
});

const NationalGloryRankingReView = listView('NationalGloryRankingReSkin', {
  texts: { txt1: 17613, txt2: 17614 },
  list: 'list',
  row: prize,
  rows: (_: typeof glory) =>
    prizes().map(({ start, end, obs }) => ({
      label: start === end ? App.tr(17632, start) : App.tr(17633, start, end),
      place: onlyPlace({ start, end }),
      items: obs,
    })),
  also({ rank }) {
    rank.textFlow = App.tr2(17655, glory.data.gy || App.tr(TOWN_UNRANKED));
  },
});

export default glory.screens({
  window: { 48100: { NationalGloryMainView } },
  subs: {
    48101: { NationalGloryBuildView },
    48102: { NationalGloryTaskView },
    48103: { NationalGloryStoreView },
    48105: { NationalGloryRankingReView },
    48106: { NationalGloryRankingRView },
  },
  popups: {
    48104: { NationalGloryRankingView },
    48107: { NationalGloryBuildReView },
    48108: { NationalGloryBuildTaskView },
    48109: { NationalGloryPersonRankingView },
    48110: { NationalGloryBuyView },
  },
  holdings: [{ from: COIN, to: TIMBER, count: id => glory.data[HELD[id]!] }],
});
