import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { ObtainType } from '../../recruit/JuXianGeConfig';
import { GuoQiConfig } from './GuoQiConfig';
import { GuoQiCtrl } from './GuoQiCtrl';
import { GuoQiEvent } from './GuoQiEvent';
import { GuoQiModel } from './GuoQiModel';
import { GuoQiProxy } from './GuoQiProxy';

const TREASURE_SYSTEM = 5;
const FREE_DRAW_REMINDER = 19;

const model = () => App.UserData.guoqi;
const page = (view: number) => ({ systems: [TREASURE_SYSTEM], run: () => App.CtrlMgr.getCtrl(10013)?.openView(view) });
const rare = { special: ({ k }: { k: number }) => GuoQiConfig.isGQ(k) };

export default defineModule({
  configs: { GuoQiConfig },
  ctrls: { 10013: GuoQiCtrl },
  models: { guoqi: GuoQiModel },
  loginRequests: { 2700: () => GuoQiProxy.inst().guoQiReq() },
  emitAfterLogin: [GuoQiEvent.GUOQI_ATTR, GuoQiEvent.GUOQI_RED],
  itemChanges: {
    uw: wares => model().add(wares),
    uwf: totals => model().setFragments(totals),
  },
  holdings: [{ from: 72_001, to: 73_999, count: id => model().getdsNum(id) }],
  reds: {
    [TREASURE_SYSTEM]: {
      on: [GuoQiEvent.GUOQI_RED, CommEvent.DAOJU_GX, AvatarEvent.AVATAR_UPDATE_PUSH],
      test: () => model().redPoint(),
    },
  },
  dailyReminders: { [FREE_DRAW_REMINDER]: () => model().guoqiData.rn },
  draws: { [ObtainType.GUOQI]: rare, [ObtainType.GuoQiLimit]: rare },
  jumps: { 3601: page(30701), 3602: page(30705), 3603: page(30707), 3604: page(30703), 3605: page(30703) },
});
