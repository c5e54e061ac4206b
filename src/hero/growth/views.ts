import { defineModule } from '../../core/module';
import { HeroAttributePopView } from './HeroAttributePopView';
import { HeroDetailsAttribtueView } from './HeroDetailsAttribtueView';
import { HeroDetailsPopView } from './HeroDetailsPopView';
import { HeroDetailsSkillView } from './HeroDetailsSkillView';
import { HeroEntranceItemRenderer } from './HeroEntranceItemRenderer';
import { HeroUprankTipsView } from './HeroUprankTipsView';
import { HeroPotentialAttributeView } from './potential/HeroPotentialAttributeView';
import { HeroPotentialPelletView } from './potential/HeroPotentialPelletView';
import { HeroPotentialItemRenderer, HeroPotentialView } from './potential/HeroPotentialView';
import { HeroTrainItemRenderer, HeroTrainView } from './potential/HeroTrainView';
import { HeroDetailsAwakeResultView } from './stars/HeroDetailsAwakeResultView';
import { HeroDetailsAwakeTalentPopView } from './stars/HeroDetailsAwakeTalentPopView';
import { HeroDetailsAwakeView } from './stars/HeroDetailsAwakeView';
import { HeroDetailsDegreePreView } from './stars/HeroDetailsDegreePreView';
import { HeroDetailsDegreeUpView } from './stars/HeroDetailsDegreeUpView';
import { HeroDetailsDegreeView } from './stars/HeroDetailsDegreeView';
import { HeroDetailsGradeUpResultView } from './stars/HeroDetailsGradeUpResultView';
import { HeroDetailsStarListSelectView } from './stars/HeroDetailsStarListSelectView';
import { HeroDetailsStarPreView } from './stars/HeroDetailsStarPreView';
import { HeroDetailsStarSkill3View } from './stars/HeroDetailsStarSkill3View';
import { HeroDetailsStarUpResultView } from './stars/HeroDetailsStarUpResultView';
import { HeroDetailsStarView } from './stars/HeroDetailsStarView';
import { HeroExileListSelectView } from './turnover/HeroExileListSelectView';
import { HeroExileView } from './turnover/HeroExileView';
import { HeroFragmentMergerView } from './turnover/HeroFragmentMergerView';
import { HeroMergeResultView } from './turnover/HeroMergeResultView';
import { HeroMergeItem2ItemRenderer, HeroMergeView } from './turnover/HeroMergeView';
import { HeroRebornSelectView } from './turnover/HeroRebornSelectView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      30108: { HeroUprankTipsView },
      30109: { HeroDetailsStarListSelectView },
      30110: { HeroDetailsStarUpResultView },
      30111: { HeroDetailsGradeUpResultView },
      30131: { HeroAttributePopView },
      30136: { HeroMergeResultView },
      30146: { HeroExileListSelectView },
      30158: { HeroDetailsStarSkill3View },
      30160: { HeroDetailsAwakeResultView },
      30161: { HeroDetailsAwakeTalentPopView },
      30162: { HeroRebornSelectView },
      30167: { HeroDetailsPopView },
      30169: { HeroPotentialAttributeView },
      30170: { HeroPotentialPelletView },
      30174: { HeroDetailsDegreeUpView },
    },
  },
  /** Pages of a general's details and of the roster's window, and components that skins use by name. */
  classes: {
    HeroDetailsAttribtueView,
    HeroDetailsStarView,
    HeroDetailsAwakeView,
    HeroDetailsDegreeView,
    HeroPotentialView,
    HeroTrainView,
    HeroDetailsStarPreView,
    HeroDetailsDegreePreView,
    HeroExileView,
    HeroMergeView,
    HeroFragmentMergerView,
    HeroDetailsSkillView,
    HeroEntranceItemRenderer,
    HeroMergeItem2ItemRenderer,
    HeroPotentialItemRenderer,
    HeroTrainItemRenderer,
  },
});
