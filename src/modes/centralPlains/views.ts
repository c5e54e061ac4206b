import { defineModule } from '../../core/module';
import { CentralPlainsBigMapView } from './CentralPlainsBigMapView';
import { CentralPlainsMainView } from './CentralPlainsMainView';
import { CentralPlainsMapView } from './CentralPlainsMapView';
import {
  CentralPlainsBuildHisView,
  CentralPlainsCityDetailView,
  CentralPlainsMasterHaloView,
  CentralPlainsVillageView,
} from './cityViews';
import { CentralPlainsEndView } from './endViews';
import {
  CentralPlainsCampRankView,
  CentralPlainsLeftRankView,
  CentralPlainsPersonRankView,
  CentralPlainsRankMainView,
  CentralPlainsRankMasterAwardView,
} from './rankViews';
import { CentralPlainsPreviewView, CentralPlainsTaxInfoView } from './taxViews';

export default defineModule({
  views: {
    Fight: {
      47001: { CentralPlainsMainView },
      47002: { CentralPlainsMapView },
      47003: { CentralPlainsBigMapView },
      47004: { CentralPlainsLeftRankView },
    },
    UI_Popup_Top: {
      47005: { CentralPlainsRankMainView },
      47009: { CentralPlainsBuildHisView },
      47010: { CentralPlainsVillageView },
      47011: { CentralPlainsPreviewView },
      47012: { CentralPlainsTaxInfoView },
      47015: { CentralPlainsCityDetailView },
      47016: { CentralPlainsEndView },
      47017: { CentralPlainsMasterHaloView },
    },
  },
  classes: { CentralPlainsPersonRankView, CentralPlainsCampRankView, CentralPlainsRankMasterAwardView },
});
