import { defineModule } from '../../core/module';
import { DelegateDetailsView } from './DelegateDetailsView';
import { DelegatePowerView, DelegateView } from './DelegateView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      41400: { DelegateView },
      41401: { DelegateDetailsView },
      41402: { DelegatePowerView },
    },
  },
});
