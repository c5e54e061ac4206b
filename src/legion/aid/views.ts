import { defineModule } from '../../core/module';
import { UnioActiveView } from './UnioActiveView';
import { UnioBiHuView } from './UnioBiHuView';
import { UnioDonationsView } from './UnioDonationsView';
import { UnioHelpView } from './UnioHelpView';
import { UnioMyHelpView } from './UnioMyHelpView';
import { UnioOtherHelpView } from './UnioOtherHelpView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      30911: { UnioActiveView },
      30912: { UnioHelpView },
      30913: { UnioDonationsView },
      30919: { UnioBiHuView },
    },
  },
  classes: { UnioMyHelpView, UnioOtherHelpView },
});
