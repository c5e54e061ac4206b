import { ActivityBossHeroShowView } from './ActivityBossHeroShowView';
import { ActivityBossMainView } from './ActivityBossMainView';
import { activityBoss } from './activity';
import { ActivityBossLineUpView, ActivityBossRankView } from './boards';

export default activityBoss.screens({
  tab: { 20167: { ActivityBossMainView } },
  popups: { 20168: { ActivityBossRankView }, 20169: { ActivityBossHeroShowView }, 20172: { ActivityBossLineUpView } },
});
