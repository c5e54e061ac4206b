import { defineModule } from '../../core/module';
import { LegionSkillHelpView } from './LegionSkillHelpView';
import { LegionSkillInfoView } from './LegionSkillInfoView';
import { LegionSkillLvInfoView } from './LegionSkillLvInfoView';
import { LegionSkillMainView } from './LegionSkillMainView';
import { LegionSkillSpeedView } from './LegionSkillSpeedView';
import { SkillCard } from './SkillCard';
import { LegionSkillJTView, LegionSkillNWView } from './SkillTreeView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      52300: { LegionSkillMainView },
      52303: { LegionSkillHelpView },
      52304: { LegionSkillInfoView },
      52305: { LegionSkillLvInfoView },
      52306: { LegionSkillSpeedView },
    },
  },
  classes: { LegionSkillJTView, LegionSkillNWView, SkillCard },
});
