import { fatedoor } from './activity';
import { FateDoorEnterView } from './FateDoorEnterView';
import { FateDoorMapUiView } from './FateDoorMapUiView';
import { ActivityTasks, Awards, DayTasks, FateDoorTaskMainView } from './windows';

export default fatedoor.screens({
  window: { 49400: { FateDoorEnterView } },
  popups: {
    49401: { FateDoorTaskMainView },
    49404: { FateDoorAwardView: Awards },
    49405: { FateDoorMapUiView },
  },
  subs: { 49402: { FateDoorDayTaskView: DayTasks }, 49403: { FateDoorActivityTaskView: ActivityTasks } },
  jumps: { 49401: { activity: 'fatedoor', view: 49401 } },
});
