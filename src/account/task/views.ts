import { defineModule } from '../../core/module';
import { TaskAchievenmentView, TaskDayView } from './lists';
import { TaskSystemView } from './TaskSystemView';
import { TaskTipView } from './TaskTipView';
import { TreasureChestItemRenderer } from './TreasureChestItemRenderer';

export default defineModule({
  views: { UI_Popup_Top: { 41700: { TaskSystemView } }, UI_Tips: { 41704: { TaskTipView } } },
  classes: { TaskDayView, TaskAchievenmentView, TreasureChestItemRenderer },
});
