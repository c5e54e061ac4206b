import { defineModule } from '../core/module';
import { GuideTipView } from './GuideTipView';

export default defineModule({ views: { UI_Guild: { 44013: { GuideTipView } } } });
