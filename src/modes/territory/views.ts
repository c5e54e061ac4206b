import { defineModule } from '../../core/module';
import { TerritoryAchTaskView } from './TerritoryAchTaskView';
import { TerritoryDetailView } from './TerritoryDetailView';
import { TerritoryLevelView } from './TerritoryLevelView';
import { TerritoryView } from './TerritoryView';

export default defineModule({
  views: {
    UI_Main_Top: { 51400: { TerritoryView } },
    UI_Popup_Top: {
      51401: { TerritoryLevelView },
      51402: { TerritoryAchTaskView },
      51403: { TerritoryDetailView },
    },
  },
});
