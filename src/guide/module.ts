import { defineModule } from '../core/module';
import { GuideConfig } from './GuideConfig';
import { GuideModel } from './GuideModel';

export default defineModule({ configs: { GuideConfig }, models: { guide: GuideModel } });
