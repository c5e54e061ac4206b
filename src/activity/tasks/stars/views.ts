import { claimable, RewardState } from '../../../ui';
import { listView } from '../../framework/listView';
import { heroStarUp } from './activity';

const row = claimable('HeroStarUpItemRendererSkin', {
  words: 'lbTip',
  progress: ['lbJd', 14912, 14902],
  remainingTime: ['lbCd', 14913, 'hide'],
  items: 'list',
  button: 'btnGet',
  texts: [14903, 14904, 14905],
  toasts: { [RewardState.GOT]: 14911 },
  icons: { scale: 0.85 },
});

const HeroStarUpMainView = listView('HeroStarUpMainSkin', {
  banner: 'imgBg',
  time: ['labTime', 14901],
  help: ['btnHelp', 14910],
  list: 'list',
  row,
  texts: { labTips: 14900, lbStr0: 14908, lbStr1: 14909 },
  tabs: [
    ['btnTop', 14906],
    ['btnDay', 14907],
  ],
  also({ itemHead }, { data }) {
    itemHead.data = { id: Number(data.atmp?.otherparam) || undefined };
  },
});

export default heroStarUp.screens({ tab: { 20171: { HeroStarUpMainView } } });
