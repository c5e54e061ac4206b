import { App } from '../core/App';
import { pairs } from '../core/kv';
import { defineModule } from '../core/module';
import { BattleConfig } from './BattleConfig';
import { BattleCtrl } from './BattleCtrl';
import { BattleModel } from './BattleModel';
import { BattleProxy } from './BattleProxy';
import { JudgeRestrainType } from './layout/JudgeRestrainType';
import { SaveArrayType } from './lineUp';

const battle = (): BattleModel => App.UserData.battle;

export default defineModule({
  configs: { BattleConfig },
  ctrls: { 10006: BattleCtrl },
  models: { battle: BattleModel },
  loginRequests: { 2455: () => BattleProxy.inst().loadReq() },
  lineUps: {
    shown: () => battle().getLayout(SaveArrayType.SHOW),
    heroes: () => battle().getBattleHeros(),
    alone: hero => battle().checkSasIndieByHeroId(hero),
    aloneIn: hero => battle().getSasIndieTypeByHeroId(hero),
    release: hero => BattleProxy.inst().fightSaveArrayRemoveReq(App.UserData.avatar.avatarInfo.id, hero),
    formation: lineUp => pairs(JudgeRestrainType.restrainType(lineUp)?.attribute),
  },
});
