import { defineModule } from '../core/module';
import { GuideConfig } from './GuideConfig';
import { GuideCtrl } from './GuideCtrl';
import { GuideModel } from './GuideModel';

export default defineModule({ configs: { GuideConfig }, ctrls: { 10067: GuideCtrl }, models: { guide: GuideModel } });
