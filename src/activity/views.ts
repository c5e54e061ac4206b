import { defineModule } from '../core/module';
import { ActivityOneView } from './framework/ActivityOneView';

export default defineModule({ views: { UI_Main_Top: { 20107: { ActivityOneView } } } });
