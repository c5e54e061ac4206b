import { defineModule } from '../../core/module';
import { ObtainType } from '../../recruit/JuXianGeConfig';
import { nextDraw } from './draw';
import { FenJieView } from './FenJieView';
import { FenJieYuLanView } from './FenJieYuLanView';
import { GongMingView } from './GongMingView';
import { GuoQiMainView } from './GuoQiMainView';
import { GuoQiSlot, GuoQiView } from './GuoQiView';
import { GuoqiShardHcView } from './GuoqiShardHcView';
import { HuiTuiView } from './HuiTuiView';
import { MyGuoQiView } from './MyGuoQiView';
import { PeiYangView } from './PeiYangView';
import { RePoolView } from './RePoolView';
import { GuoqiSkillMsgView, SkillMsgView } from './skills';
import { UpSuccessView } from './UpSuccessView';
import { ZhaoHuanView } from './ZhaoHuanView';

export default defineModule({
  views: {
    UI_Main: { 30700: { GuoQiMainView } },
    UI_Main_Pop: { 30703: { PeiYangView } },
    UI_Popup_Top: {
      30702: { MyGuoQiView },
      30704: { UpSuccessView },
      30706: { RePoolView },
      30708: { FenJieYuLanView },
      30709: { GongMingView },
      30710: { HuiTuiView },
      30712: { SkillMsgView },
      30713: { GuoqiShardHcView },
      30714: { GuoqiSkillMsgView },
    },
  },
  /** Tabs of the window, and a component that its skin uses. */
  classes: { GuoQiView, GuoQiSlot, ZhaoHuanView, FenJieView },
  draws: { [ObtainType.GUOQI]: { stock: nextDraw } },
});
