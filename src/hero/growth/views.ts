import { defineModule } from '../../core/module';
import { HeroAttributePopView } from './HeroAttributePopView';
import { HeroDetailsAttribtueView } from './HeroDetailsAttribtueView';
import { HeroDetailsAwakeResultView } from './HeroDetailsAwakeResultView';
import { HeroDetailsAwakeTalentPopView } from './HeroDetailsAwakeTalentPopView';
import { HeroDetailsAwakeView } from './HeroDetailsAwakeView';
import { HeroDetailsDegreePreView } from './HeroDetailsDegreePreView';
import { HeroDetailsDegreeUpView } from './HeroDetailsDegreeUpView';
import { HeroDetailsDegreeView } from './HeroDetailsDegreeView';
import { HeroDetailsGradeUpResultView } from './HeroDetailsGradeUpResultView';
import { HeroDetailsPopView } from './HeroDetailsPopView';
import { HeroDetailsSkillView } from './HeroDetailsSkillView';
import { HeroDetailsStarListSelectView } from './HeroDetailsStarListSelectView';
import { HeroDetailsStarPreView } from './HeroDetailsStarPreView';
import { HeroDetailsStarSkill3View } from './HeroDetailsStarSkill3View';
import { HeroDetailsStarUpResultView } from './HeroDetailsStarUpResultView';
import { HeroDetailsStarView } from './HeroDetailsStarView';
import { HeroEntranceItemRenderer } from './HeroEntranceItemRenderer';
import { HeroExileListSelectView } from './HeroExileListSelectView';
import { HeroExileView } from './HeroExileView';
import { HeroFragmentMergerView } from './HeroFragmentMergerView';
import { HeroMergeResultView } from './HeroMergeResultView';
import { HeroMergeItem2ItemRenderer, HeroMergeView } from './HeroMergeView';
import { HeroPotentialAttributeView } from './HeroPotentialAttributeView';
import { HeroPotentialPelletView } from './HeroPotentialPelletView';
import { HeroPotentialItemRenderer, HeroPotentialView } from './HeroPotentialView';
import { HeroRebornSelectView } from './HeroRebornSelectView';
import { HeroTrainItemRenderer, HeroTrainView } from './HeroTrainView';
import { HeroUprankTipsView } from './HeroUprankTipsView';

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
  /** Pages of a general's details and of the generals' window, and cells that skins name. */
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
