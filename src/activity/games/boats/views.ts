import { dragonBoat } from './activity';
import { DragonBoatGameView } from './DragonBoatGameView';
import { DragonBoatGameItemRenderer, DragonBoatHpItemRenderer, DragonBoatTalkItemRenderer } from './drift';
import {
  DragonBoatResultView,
  DragonBoatRewardDisView,
  DragonBoatRewardMainView,
  DragonBoatRewardRankView,
  DragonBoatView,
} from './windows';

export default dragonBoat.screens({
  tab: { 46700: { DragonBoatView } },
  popups: { 46701: { DragonBoatRewardMainView } },
  subs: { 46702: { DragonBoatRewardDisView }, 46703: { DragonBoatRewardRankView } },
  // The race is a separate view, because it continues to its end even if the activity is removed.
  views: { UI_Popup_Top: { 46704: { DragonBoatGameView }, 46705: { DragonBoatResultView } } },
  classes: { DragonBoatGameItemRenderer, DragonBoatHpItemRenderer, DragonBoatTalkItemRenderer },
});
