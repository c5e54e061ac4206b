import { defineModule } from '../../core/module';
import { WuHengMainView } from './WuHengMainView';

export default defineModule({ views: { UI_Main: { 41710: { WuHengMainView } } } });
