import { defineModule } from '../../core/module';
import { MailIntroView } from './MailIntroView';
import { MailView } from './MailView';

export default defineModule({ views: { UI_Main: { 30800: { MailView }, 30801: { MailIntroView } } } });
